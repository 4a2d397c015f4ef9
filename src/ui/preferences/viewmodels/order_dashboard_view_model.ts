/*
 * Shows the spaces of the dashboard in their stored order and changes that order. The store holds
 * indexes into DashboardSpaces, so select turns them into members, and orderOperations turns
 * members back into indexes before write dispatches them.
 */
import type { App } from '#/app/app';
import { DashboardSpaces } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { OrderDashboardMenuAction, PreferencesState } from '#/store/preferences';
import { orderOperations } from '#/ui/preferences/viewmodels/order_operations';

export const OrderDashboardViewModel = {
  // An index that DashboardSpaces does not have gives an empty list, which flatMap drops.
  select: ({ preferences }: AppState) => ({
    order: preferences.orderDashboard.flatMap(index => DashboardSpaces[index] ?? []),
  }),

  operations({ store }: App) {
    const write = (order: readonly number[]) => store.dispatch(OrderDashboardMenuAction(order));
    return {
      ...orderOperations(DashboardSpaces, () => store.getState().preferences.orderDashboard, write),
      reset: () => write(PreferencesState.getDashboardOrdered()),
    };
  },
};
