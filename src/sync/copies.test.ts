import { beforeEach, expect, test } from 'vitest';
import { reloadInfoForUpdateBGG } from '#/lists/compare_bgg';
import { GameState, type StoredGame } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import { BoardgameModule } from '#/modules/boardgame_module';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { UpdateBGGState } from '#/store/update_bgg';
import { performDownloadBGG } from '#/sync/import_bgg';
import { chooseEntry } from '#/sync/pull_entry';
import { startSendingChanges } from '#/sync/start_sending';
import { allSent } from '#/sync/test_uploads';
import type { Account } from '../../fake_bgg/accounts';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();
let demo: Account;
let app: TestServices;

const TWICE = 1;
const entries = () => demo.collection.filter(({ gameId }) => gameId === TWICE);
const getGame = async () =>
  GameState.fromRepository(
    (await app.repository.gamesService.getGameByBGGId(TWICE)) as never,
  ) as StoredGame;

/** Shows the copy in the place in which BGG lists it. */
async function show(index: number): Promise<void> {
  const listed = (await app.bgg.userEntries('demo', TWICE)).item ?? [];
  const copy = listed.find(({ collid }) => collid === entries()[index]?.collid) as ItemRef;
  await chooseEntry(app, (await getGame()).id, copy, null, { forceUpdateImage: false });
  startSendingChanges(app);
  await allSent();
}

async function deleteCopy(index: number): Promise<void> {
  const game = await getGame();
  const { collid = 0 } = entries()[index] ?? {};
  expect(await BoardgameModule.deleteCopy(app, game, collid)).toBe(true);
  await allSent();
}

beforeEach(async () => {
  demo = service.bgg.world.accounts[0] as Account;
  app = await testServices(service.newClient);
  const [first, second] = entries();
  Object.assign(first ?? {}, { rating: 9, comment: 'Sleeved' });
  Object.assign(second ?? {}, { rating: null, comment: '' });
  await performDownloadBGG(app);
  await allSent();
});

test.each<[string, string, () => Promise<unknown>]>([
  [
    'the one that was shown first',
    'Sleeved',
    async () => {
      await show(0);
      await show(1);
      await deleteCopy(0);
    },
  ],
  [
    'one that was never shown',
    'Sleeved',
    async () => {
      await app.repository.importService.updateGames([
        [(await getGame()).id, { bggCollId: entries()[1]?.collid, myRating: 0, notes: '' }],
      ]);
      await app.repository.bggChangesService.forget('entry', TWICE);
      await deleteCopy(0);
    },
  ],
  [
    'one on BGG’s site',
    '',
    async () => {
      await show(0);
      demo.collection = demo.collection.filter(entry => entry !== entries()[0]);
    },
  ],
])(
  'of two copies of a game, what was said of it stays after deleting %s',
  async (_, comment, tidyUp) => {
    await tidyUp();
    await performDownloadBGG(app);
    await allSent();
    expect(entries()).toMatchObject([{ rating: 9, comment }]);
    expect(await getGame()).toMatchObject({ myRating: 9, notes: 'Sleeved' });
    await reloadInfoForUpdateBGG(app);
    expect(UpdateBGGState.hasSameEntries(app.store.getState().updateBGG)).toBe(true);
  },
);
