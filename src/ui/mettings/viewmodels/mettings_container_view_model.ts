/*
 * Splits the game nights in the store into the active one and the others, which it counts and
 * filters for the list. The flags `pending` and `completed` live in the store, so the toggles only
 * dispatch and the next `select` shows the result.
 */
import type { App } from '#/app/app';
import { updateMettingsAndActive } from '#/lists/mettings';
import { updateMe } from '#/lists/players';
import type { AppState } from '#/store/app_state';
import { LoadCompletedMettingsAction, LoadPendingMettingsAction } from '#/store/mettings';
import { mettingOperations } from '#/ui/widgets/competition/viewmodels/metting_operations';

export const MettingsContainerViewModel = {
  select({ mettings, dashboard, currentMetting, me }: AppState) {
    const { mettings: all, pending, completed } = mettings;
    const { activeMetting } = dashboard;
    // The one under way stands above the list.
    const others = (all ?? []).filter(({ id }) => id !== activeMetting?.id);
    // Counts are taken before the flags filter: with 3 unfinished, 2 finished and `pending` off,
    // `countPending` is still 3 while the list holds at most 2. A list that is not there yet stays
    // so and is not `isEmpty`.
    return {
      me,
      pending,
      completed,
      activeMetting,
      isEmpty: all?.length === 0,
      isFiltered: others.length > 0,
      isAddingPlay: currentMetting.isAddingPlay,
      countPending: others.filter(({ finished }) => !finished).length,
      countCompleted: others.filter(({ finished }) => finished).length,
      mettings: all && others.filter(({ finished }) => (finished ? completed : pending)),
    };
  },

  reads: [updateMe, updateMettingsAndActive],

  operations(app: App) {
    const { store } = app;
    return {
      ...mettingOperations(app),
      togglePending: () =>
        void store.dispatch(LoadPendingMettingsAction(!store.getState().mettings.pending)),
      toggleCompleted: () =>
        void store.dispatch(LoadCompletedMettingsAction(!store.getState().mettings.completed)),
    };
  },
};
