/*
 * Splits the sections of a game page into those chosen and those still to add, and changes the
 * choice. The store keeps indexes into GameTabs, which select turns into tabs and orderOperations
 * writes.
 */
import type { App } from '#/app/app';
import { GameTabs } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { OrderGameSectionsMenuAction, PreferencesState } from '#/store/preferences';
import { orderOperations } from '#/ui/preferences/viewmodels/order_operations';

const toTabs = (indexes: readonly number[]) => indexes.flatMap(index => GameTabs[index] ?? []);

export const OrderSectionsGamesViewModel = {
  select({ preferences }: AppState) {
    const offered = PreferencesState.getAllSectionGameTabOrdered();
    // With 0, 1 and 2 offered and 2, 9 and 0 stored, chosen becomes 2, 0 and others becomes 1. The
    // stored order is kept, and 9 is left out of view but stays in the store.
    const chosen = preferences.orderGameSections.filter(index => offered.includes(index));
    return {
      chosen: toTabs(chosen),
      others: toTabs(offered.filter(index => !chosen.includes(index))),
    };
  },

  operations: ({ store }: App) =>
    orderOperations(
      GameTabs,
      () => store.getState().preferences.orderGameSections,
      order => store.dispatch(OrderGameSectionsMenuAction(order)),
    ),
};
