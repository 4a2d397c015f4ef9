import type { App } from '#/app/app';
import { moveTo } from '#/extensions/list';
import { DashboardSpaces } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { OrderDashboardMenuAction, PreferencesState } from '#/store/preferences';

const idOf = (space: DashboardSpaces): number => DashboardSpaces.indexOf(space);

export const OrderDashboardViewModel = {
  select: ({ preferences }: AppState) => ({
    order: preferences.orderDashboard.flatMap(index => DashboardSpaces[index] ?? []),
  }),

  operations({ store }: App) {
    const change = (edit: (order: readonly number[]) => readonly number[]) =>
      store.dispatch(OrderDashboardMenuAction(edit(store.getState().preferences.orderDashboard)));
    return {
      move: (moved: DashboardSpaces, target: DashboardSpaces) =>
        change(order => moveTo(order, idOf(moved), idOf(target))),
      add: (space: DashboardSpaces) => change(order => [...order, idOf(space)]),
      remove: (space: DashboardSpaces) => change(order => order.filter(id => id !== idOf(space))),
      reset: () => change(PreferencesState.getDashboardOrdered),
    };
  },
};
