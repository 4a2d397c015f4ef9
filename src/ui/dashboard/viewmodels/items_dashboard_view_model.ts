import type { App } from '#/app/app';
import type { AppState } from '#/store/app_state';
import { DashboardItemsPreferenceAction } from '#/store/preferences';

type Items = ReturnType<typeof DashboardItemsPreferenceAction>['payload'];

const getItems = ({ preferences }: AppState): Items => ({
  totalGames: preferences.totalGamesDashboard,
  own: preferences.ownDashboard,
  prevowned: preferences.prevownedDashboard,
  fortrade: preferences.fortradeDashboard,
  want: preferences.wantDashboard,
  wanttoplay: preferences.wanttoplayDashboard,
  wanttobuy: preferences.wanttobuyDashboard,
  wishlist: preferences.wishlistDashboard,
  preordered: preferences.preorderedDashboard,
});

export const ItemsDashboardViewModel = {
  select: (state: AppState) => ({ items: getItems(state) }),
  operations: ({ store }: App) => ({
    show: (item: keyof Items, isShown: boolean) =>
      store.dispatch(
        DashboardItemsPreferenceAction({ ...getItems(store.getState()), [item]: isShown }),
      ),
  }),
};
