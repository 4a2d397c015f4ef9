import type { App } from '#/app/app';
import type { StoredGame } from '#/models/game_state';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import { createPlayInMetting } from '#/modules/new_plays';
import { AddingNewPlayCurrentMettingAction } from '#/store/current_metting';

/** What can be done with a game night wherever one is shown. */
export function mettingOperations(app: App) {
  const { store } = app;
  const { mettingsService } = app.repository;
  return {
    activateMetting: ({ id }: MettingState) =>
      mettingsService.updateMettings({ id, active: 1, finished: 0 }),
    finishMetting: ({ id }: MettingState) =>
      mettingsService.updateMettings({ id, active: 0, finished: 1 }),

    /** Saves a play of this game at once, with the people and the place of the game night. */
    async createMettingPlay(metting: MettingState, game: StoredGame): Promise<PlayState | null> {
      store.dispatch(AddingNewPlayCurrentMettingAction(true));
      try {
        return await createPlayInMetting(app, game, metting);
      } finally {
        store.dispatch(AddingNewPlayCurrentMettingAction(false));
      }
    },
  };
}

export type MettingOperations = ReturnType<typeof mettingOperations>;
