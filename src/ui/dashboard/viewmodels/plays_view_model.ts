import type { App } from '#/app/app';
import { oneAtATime } from '#/async/one_at_a_time';
import { addDays, now } from '#/extensions/date_time';
import { updateMettingsAndActive } from '#/lists/mettings';
import { updateMe } from '#/lists/players';
import { updateLastPlays } from '#/lists/plays';
import type { MettingState } from '#/models/metting_state';
import type { PlayState } from '#/models/play_state';
import { PlaysModule } from '#/modules/plays_module';
import type { AppState } from '#/store/app_state';
import { AddingNewPlayCurrentMettingAction } from '#/store/current_metting';
import { mettingOperations } from '#/ui/widgets/competition/viewmodels/metting_operations';

/** The game nights that were to begin before a moment, and those without a date. */
const pendingMettings = ({ dashboard }: AppState, before: string): MettingState[] =>
  dashboard.pendingMettings.filter(
    ({ initialDate }) => initialDate === null || initialDate < before,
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
    return {
      /** Includes game nights of the next 24 hours, as people may begin early. */
      getPendingMettings: () => pendingMettings(app.store.getState(), addDays(now(), 1)),

      ...mettingOperations(app),

      /** At a start the home page may still show none, or one that is over. */
      async getActiveMetting(): Promise<MettingState | null> {
        const { store } = app;
        if (store.getState().mettings.mettings === null) {
          store.dispatch(AddingNewPlayCurrentMettingAction(true));
          await updateMettingsAndActive(app).finally(() =>
            store.dispatch(AddingNewPlayCurrentMettingAction(false)),
          );
        }
        return store.getState().dashboard.activeMetting;
      },

      /**
       * The first home page after a start is a saved one. If a newer play has come since, the page changes to
       * it, and nothing is logged: the user would hardly notice that the wrong play was repeated.
       */
      repeatPlay: oneAtATime(async (play: PlayState) => {
        const [latest] = await PlaysModule.getLastPlays(app);
        return latest?.id === play.id ? PlaysModule.repeatPlay(app, play) : undefined;
      }),
    };
  },
};

export type PlaysModel = ReturnType<typeof PlaysViewModel.operations>;
