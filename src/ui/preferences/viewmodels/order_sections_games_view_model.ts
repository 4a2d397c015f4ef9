import type { App } from '#/app/app';
import { GameTabs } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { OrderGameSectionsMenuAction } from '#/store/preferences';
import { orderOperations } from '#/ui/preferences/viewmodels/order_operations';

export const OrderSectionsGamesViewModel = {
  select: ({ preferences }: AppState) => ({
    order: preferences.orderGameSections.flatMap(index => GameTabs[index] ?? []),
  }),

  operations: ({ store }: App) =>
    orderOperations(
      GameTabs,
      () => store.getState().preferences.orderGameSections,
      order => store.dispatch(OrderGameSectionsMenuAction(order)),
    ),
};
