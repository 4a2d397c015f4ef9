/*
 * Checks which tools are offered, which games they carry and where their cards come from. The
 * first tests replace the delivered list of tools with a small one. The last one feeds server
 * content through the platform's memory, and starts a second application on the same platform to
 * see what has been kept.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import {
  getFestForOdinCardList,
  getGrandAustriaHotelCardList,
  getMiniAppsList,
  updateMiniAppList,
} from '#/lists/mini_apps';
import { DownloadServerModule } from '#/modules/download_server_module';
import { folderAssets } from '#/platform/assets';
import { memoryPlatform } from '#/platform/platform';
import { testBackup } from '#/services/backup/test_backup';
import { AddGameToMiniAppAction, RemoveGameToMiniAppAction } from '#/store/mini_apps';
import { TestPreferenceAction } from '#/store/preferences';

/** The application with these files in place of those that are delivered. */
function appWith(files: Readonly<Record<string, unknown>>) {
  // Only the file name counts, not its folder. JSON.stringify gives undefined for a name that is
  // not in the table, and then the delivered file is read.
  const readText = async (path: string) =>
    JSON.stringify(files[path.replace(/.*\//, '')]) ?? folderAssets.readText(path);
  return testApp({ ...memoryPlatform(), assets: { readText } });
}

const tool = (id: string, more = {}) => ({ id, name: id, description: id, bggIds: [], ...more });

test('a tool has its own games and those that the user adds, each one once', async () => {
  const app = await appWith({
    'apps.json': {
      apps: [tool('dice', { bggIds: [1, 2] }), tool('new', { onlyForTest: true }), tool('life')],
    },
  });
  const { store } = app;
  for (const bggId of [3, 2]) store.dispatch(AddGameToMiniAppAction({ miniAppId: 'dice', bggId }));
  const idsOf = async () => (await getMiniAppsList(app)).map(({ id, bggIds }) => [id, ...bggIds]);
  // The user added 3 and 2, but 2 is the tool's own already and appears once. The tool for testers
  // is hidden.
  expect(await idsOf()).toEqual([['dice', 1, 2, 3], ['life']]);

  for (const bggId of [3, 2]) {
    store.dispatch(RemoveGameToMiniAppAction({ miniAppId: 'dice', bggId }));
  }
  store.dispatch(TestPreferenceAction(true));
  // Removing takes away just what the user added: 3 goes, 2 stays. The tool for testers now
  // appears at its place in the file.
  expect(await idsOf()).toEqual([['dice', 1, 2], ['new'], ['life']]);
});

test('the games of the log are known without BGG', async () => {
  const app = await appWith({ 'apps.json': { apps: [tool('dice', { bggIds: [1, 2] })] } });
  await app.repository.backupService.restoreBackup(
    testBackup({ games: [{ name: 'Mancala', bggId: 2 }] }),
  );
  await updateMiniAppList(app);
  // An array has to match in length too, so game 1, which the log lacks, has no entry here.
  expect(app.store.getState().miniApps.games).toMatchObject([{ name: 'Mancala', bggId: 2 }]);
});

const barrel = {
  number: 'A1',
  name: 'Barrel',
  points: 2,
  description: 'Roll it.',
  type: 'ANYTIME_CARD',
};

test('a tool for cards is there with the cards of the server, also without a connection', async () => {
  const platform = memoryPlatform();
  const app = await testApp(platform);
  const tools = async () => (await getMiniAppsList(app)).map(({ id }) => id);
  const without = await tools();
  const supply = async (content: object) => {
    platform.serverContent.content = { country: null, ...content };
    await DownloadServerModule.loadFromServer(app, { force: true });
  };
  await supply({ odin_cards_en: [barrel], grand_hotel_austria_cards_es: [] });
  expect(await tools()).toEqual([...without, 'fest-for-odin-cards']);

  await supply({ odin_cards_en: null });
  // A new application has nothing in its own store yet, so the cards it finds must come from what
  // the platform kept.
  const later = await testApp(platform);
  expect(await getFestForOdinCardList(later), 'a mistake in the file takes nothing away').toEqual([
    barrel,
  ]);
  expect(await getGrandAustriaHotelCardList(later)).toEqual([]);

  // Content that does not mention the cards at all takes them away, unlike the null above.
  await supply({});
  expect(await tools()).toEqual(without);
});
