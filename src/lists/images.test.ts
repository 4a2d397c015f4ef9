/*
 * Checks that photos land in the store for the play and the game that are open, and that an answer
 * which comes too late is dropped. The helpers open a pair of pages, start both updates and read
 * the file names back.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateImagesOnCurrentGame, updateImagesOnCurrentPlays } from '#/lists/images';
import { testGame, testPlay } from '#/models/test_records';
import { testBackup } from '#/services/test_backup';
import { LoadCurrentGameAction } from '#/store/current_game';
import { LoadCurrentPlayAction } from '#/store/current_play';

test('photos reach the page of their play or game, if it is still open', async () => {
  const app = await testApp();
  const photo = (objectId: number) => ({
    objectId,
    imageType: 'play',
    image: `play_${objectId}.jpg`,
    date: '2024-03-01',
  });
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }, { name: 'Lighthouse' }],
      plays: [
        { id: 1, gameId: 1, playDate: '2024-03-01' },
        { id: 2, gameId: 1, playDate: '2024-03-01' },
        { id: 3, gameId: 2, playDate: '2024-03-01' },
      ],
      images: [photo(1), photo(2), photo(3)],
    }),
  );
  const shown = () => {
    const { currentPlay, currentGame } = app.store.getState();
    return [currentPlay.images, currentGame.images].map(images => images.map(each => each.image));
  };
  const open = (playId: number, gameId: number) => {
    app.store.dispatch(LoadCurrentPlayAction(testPlay(playId)));
    const game = testGame(gameId);
    app.store.dispatch(LoadCurrentGameAction({ game, useBreadcrumbs: false }));
  };
  const update = () =>
    Promise.all([updateImagesOnCurrentPlays(app), updateImagesOnCurrentGame(app)]);

  // Play 2 has one photo of its own, while game 1 collects those of its plays 1 and 2.
  open(2, 1);
  await update();
  expect(shown()).toEqual([['play_2.jpg'], ['play_1.jpg', 'play_2.jpg']]);

  // The updates note their ids before the first await, so they ask for play 2 and game 1 although
  // other pages are open when the answers come. Empty lists prove that neither answer was stored.
  const late = update();
  open(3, 2);
  await late;
  expect(shown()).toEqual([[], []]);
});
