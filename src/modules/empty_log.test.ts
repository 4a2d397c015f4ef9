/*
 * Fills an app with a game, a play, pictures, a cached answer and the daily import, empties the
 * log and checks each of these places.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateLastPlays } from '#/lists/plays';
import { emptyLog } from '#/modules/empty_log';
import { testBackup } from '#/services/backup/test_backup';
import { LastHome } from '#/store/last_home';
import { DailyBGGSyncAction } from '#/store/preferences';

test('a deleted log leaves nothing that shows it, and does not come back by itself', async () => {
  const app = await testApp();
  const { platform, repository, store } = app;
  await repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Wool' }],
      plays: [{ id: 7, gameId: 1, playDate: '2024-03-07 20:00:00' }],
      images: [{ objectId: 7, imageType: 'play', date: '2024-03-07', image: 'play_7.jpg' }],
    }),
  );
  // These two must survive: an exported backup and a downloaded image. The other names written
  // below are pictures that have to go with the log.
  const kept = ['LudorinExport_20240307-201500.zip', 'image_downloaded_17.jpg'];
  for (const name of [...kept, 'play_7.jpg', 'ranking-player_20.jpg', 'image.png']) {
    await platform.fileStore.write(name, name);
  }
  await repository.cacheService.addCache({
    id: null,
    dataType: 0,
    cacheId: 17,
    data: '{}',
    dateTime: '2024-03-07',
  });
  await updateLastPlays(app);
  const home = () => LastHome.toJson(store.getState());
  // Makes sure that the game was on the home page before; otherwise its absence later would prove
  // nothing.
  expect(home()).toContain('Wool');
  // Switched on first, so that finding it off at the end is the work of emptyLog.
  store.dispatch(DailyBGGSyncAction(true));

  await emptyLog(app);
  expect(home()).not.toContain('Wool');
  expect((await platform.fileStore.list()).map(({ name }) => name)).toEqual(kept);
  expect(await repository.cacheService.getCountAll()).toBe(0);
  expect(store.getState().preferences.dailyBGGSync).toBe(false);
});
