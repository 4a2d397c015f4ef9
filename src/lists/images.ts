/*
 * Loads photos for the open play or the open game into the store. Both functions note the id, read
 * from the repository, and dispatch only if the same id is still open afterwards.
 */
import { ImageState } from '#/models/image_state';
import type { Services } from '#/modules/services';
import { LoadImagesCurrentGameAction } from '#/store/current_game';
import { LoadImagesCurrentPlayAction } from '#/store/current_play';

/** The photos of the play whose page is open. */
export async function updateImagesOnCurrentPlays({ store, repository }: Services): Promise<void> {
  // A function and not a value, because the id has to be read again after the await.
  const playId = () => store.getState().currentPlay.play?.id;
  const id = playId();
  if (id === undefined) return;
  const rows = await repository.imagesService.getImagesByPlay(id);
  if (playId() === id) {
    store.dispatch(LoadImagesCurrentPlayAction(rows.map(ImageState.fromRepository)));
  }
}

/** The photos of all plays of the game whose page is open. */
export async function updateImagesOnCurrentGame({ store, repository }: Services): Promise<void> {
  const gameId = () => store.getState().currentGame.currentGame?.id;
  const id = gameId();
  if (id == null) return;
  const plays = await repository.playsService.getPlaysByGame(id);
  // Photos hang on plays, not on games, so the ids of the plays have to be known first.
  const rows = await repository.imagesService.getImagesByPlayIds(plays.map(play => play.id));
  if (gameId() === id) {
    store.dispatch(LoadImagesCurrentGameAction(rows.map(ImageState.fromRepository)));
  }
}
