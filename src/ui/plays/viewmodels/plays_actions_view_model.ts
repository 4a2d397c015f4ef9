import type { App } from '#/app/app';
import type { AppState } from '#/store/app_state';
import { PlaysListLayoutAction } from '#/store/preferences';

export const PlaysActionsViewModel = {
  select: ({ preferences }: AppState) => ({ playsListLayout: preferences.playsListLayout }),

  operations: ({ store }: App) => ({
    changePlaysListLayout() {
      const { playsListLayout } = store.getState().preferences;
      store.dispatch(PlaysListLayoutAction(playsListLayout === 'LIST' ? 'CALENDAR' : 'LIST'));
    },
  }),
};
