import type { App } from '#/app/app';
import { updateMettingsAndActive } from '#/lists/mettings';
import { updateMe } from '#/lists/players';
import type { MettingState } from '#/models/metting_state';
import type { AppState } from '#/store/app_state';
import { LoadCompletedMettingsAction, LoadPendingMettingsAction } from '#/store/mettings';
import { mettingOperations } from '#/ui/widgets/competition/viewmodels/metting_operations';

/** The one under way stands above the list. */
const getOthers = ({ mettings, dashboard }: AppState): readonly MettingState[] =>
  mettings.mettings.filter(({ id }) => id !== dashboard.activeMetting?.id);

export const MettingsContainerViewModel = {
  select(state: AppState) {
    const { mettings, dashboard, currentMetting, me } = state;
    const { pending, completed, loading } = mettings;
    const others = getOthers(state);
    const { activeMetting } = dashboard;
    return {
      me,
      loading,
      pending,
      completed,
      activeMetting,
      isEmpty: mettings.mettings.length === 0,
      isFiltered: others.length > 0,
      isAddingPlay: currentMetting.isAddingPlay,
      countPending: others.filter(({ finished }) => !finished).length,
      countCompleted: others.filter(({ finished }) => finished).length,
      mettings: others.filter(({ finished }) => (finished ? completed : pending)),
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
