import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import type { StoredGame } from '#/models/game_state';
import type { MettingState } from '#/models/metting_state';
import { createPlayInMetting } from '#/modules/new_plays';
import { AddingNewPlayCurrentMettingAction } from '#/store/current_metting';

/** Operations on a game night, wherever one is shown. */
export function mettingOperations(app: App) {
  const { store, repository } = app;
  const { mettingsService } = repository;
  return {
    activateMetting: ({ id }: MettingState) =>
      mettingsService.updateMettings({ id, active: 1, finished: 0 }),
    /** It is planned again, and the one under way goes on. */
    reopenMetting: ({ id }: MettingState) =>
      mettingsService.updateMettings({ id, active: 0, finished: 0 }),
    finishMetting: ({ id }: MettingState) =>
      mettingsService.updateMettings({ id, active: 0, finished: 1 }),

    /** Saves a play of this game at once, with the people and the place of the game night. */
    createMettingPlay: oneAtATime(
      (metting: MettingState, game: StoredGame) => createPlayInMetting(app, game, metting),
      isAdding => store.dispatch(AddingNewPlayCurrentMettingAction(isAdding)),
    ),
  };
}

export type MettingOperations = ReturnType<typeof mettingOperations>;
