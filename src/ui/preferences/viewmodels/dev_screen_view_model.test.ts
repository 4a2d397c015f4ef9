/*
 * Runs the developer reports and two deletions against one small log, restored afresh before each
 * test so that a deletion in one does not show in the next. The games cover the cases that the
 * reports tell apart: shared, single, zero and null BGG ids, and a hidden game.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { testBackup } from '#/services/backup/test_backup';
import { DevScreenViewModel, readReports } from './dev_screen_view_model';

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  // Keeps whatever is logged as an error out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour', bggId: 13, urlThumb: 'game_1.jpg', urlImage: 'game_1.jpg' },
        { id: 2, name: 'Harbour again', bggId: 13, urlThumb: 'https://bgg/2.jpg' },
        { id: 3, name: 'Played once', bggId: 14, visible: 0 },
        { id: 4, name: 'Home made', bggId: 0 },
        { id: 5, name: 'Home made, too', bggId: null },
      ],
      players: [{ id: 1, name: 'Ana', me: 1, image: 'player_1.jpg' }],
      plays: [
        { id: 1, gameId: 1, playDate: '2024-03-01' },
        { id: 2, gameId: 3, playDate: '2024-03-02' },
      ],
      playersPlays: [
        { playId: 1, playerId: 1 },
        { playId: 2, playerId: 1 },
      ],
      images: [{ objectId: 1, imageType: 'play', image: 'play_1.jpg', date: '2024-03-01' }],
    }),
  );
});

test('the reports name what they count', async () => {
  // Games 4 and 5, with bggId 0 and null, are the two private ones. Games 1 and 2 share 13, and
  // just the later one is reported. Game 1 names game_1.jpg twice, which counts once, so the
  // pictures are three with those of the player and the play.
  expect(await readReports(app)).toMatchObject({
    visibleGames: { count: 4 },
    hiddenGames: { count: 1, text: 'Played once (id 3, BGG 14)' },
    // Games without an id have none in common.
    duplicateGames: { count: 1, text: 'Harbour again (id 2, BGG 13)' },
    privateGames: { count: 2 },
    countPlays: 2,
    countPictures: 3,
  });
});

test('hidden games go with their plays, and nothing else does', async () => {
  // Play 2 belongs to game 3, the hidden one, so it goes together with its row in playersPlays.
  expect(await DevScreenViewModel.operations(app).deleteNoVisibleGames()).toBe(1);
  const log = await app.repository.backupService.getBackup();
  expect(log.games.map(({ id }) => id)).not.toContain(3);
  expect(log.plays.map(({ id }) => id)).toEqual([1]);
  expect(log.playersPlays.map(({ playId }) => playId)).toEqual([1]);
});

test('the pictures of the user go, and those of BGG stay', async () => {
  expect(await DevScreenViewModel.operations(app).deleteAllPictures()).toBe(3);
  expect(await app.repository.imagesService.getFileNames()).toEqual(new Set());
  // The names of the files wait here as pending deletions; they are compared as sets because their
  // order does not matter.
  const files = await app.repository.pendingService.getPending('deleteFile');
  expect(new Set(files)).toEqual(new Set(['game_1.jpg', 'player_1.jpg', 'play_1.jpg']));
  expect(await app.repository.gamesService.getGameById(2)).toMatchObject({
    urlThumb: 'https://bgg/2.jpg',
  });
});
