import type { App } from '#/app/app';
import { addDays, now } from '#/extensions/date_time';
import { oneAtATime } from '#/extensions/one_at_a_time';
import { updateMettingsAndActive } from '#/lists/mettings';
import { updateMe } from '#/lists/players';
import { updateLastPlays } from '#/lists/plays';
import type { StoredGame } from '#/models/game_state';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import { createPlayInMetting, repeatPlay } from '#/modules/new_plays';
import type { AppState } from '#/store/app_state';
import { AddingNewPlayCurrentMettingAction } from '#/store/current_metting';

/** The game nights that were to begin before a moment, and those without a date. */
const pendingMettings = ({ mettings }: AppState, before: string): MettingState[] =>
  mettings.mettings.filter(
    ({ active, finished, initialDate }) =>
      !active && !finished && (initialDate === null || initialDate < before),
  );

export const PlaysViewModel = {
  select(state: AppState) {
    const { dashboard, currentMetting, me } = state;
    return {
      meId: me?.id ?? null,
      plays: dashboard.plays,
      activeMetting: dashboard.activeMetting,
      playsInMetting: dashboard.playsInMetting,
      bestPlayers: dashboard.playersMetting.slice(0, 3),
      isAddingPlay: currentMetting.isAddingPlay,
      hasPendingMettings: pendingMettings(state, now()).length > 0,
    };
  },

  reads: [updateMe, updateLastPlays, updateMettingsAndActive],

  operations(app: App) {
    const { store, repository } = app;

    const changeMetting = async (id: number, change: { active: 0 | 1; finished: 0 | 1 }) => {
      const row = await repository.mettingsService.getMettingById(id);
      if (row) await repository.mettingsService.updateMettings({ ...row, ...change });
    };

    return {
      /** Also those of the next hours: the others may be early. */
      getPendingMettings: () => pendingMettings(store.getState(), addDays(now(), 1)),

      activateMetting: ({ id }: MettingState) => changeMetting(id, { active: 1, finished: 0 }),
      finishMetting: ({ id }: MettingState) => changeMetting(id, { active: 0, finished: 1 }),

      /** Saves a play of this game at once, with the people and the place of the game night. */
      async createMettingPlay(metting: MettingState, game: StoredGame): Promise<PlayState | null> {
        store.dispatch(AddingNewPlayCurrentMettingAction(true));
        try {
          return await createPlayInMetting(app, game, metting);
        } finally {
          store.dispatch(AddingNewPlayCurrentMettingAction(false));
        }
      },

      /** null when the play is gone. */
      repeatPlay: oneAtATime((play: PlayState) => repeatPlay(app, play)),
    };
  },
};
