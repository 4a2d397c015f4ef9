/*
 * Shows how the sections are divided between the bar and More, and changes their order. The
 * division comes from splitSections, while move and reset write a new order to the preferences.
 */
import type { App } from '#/app/app';
import { moveTo } from '#/extensions/list';
import { BoardgameTab } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import { OrderSectionsMenuAction, PreferencesState } from '#/store/preferences';
import { splitSections } from '#/ui/main/sections';

export const OrderSectionsViewModel = {
  select(state: AppState) {
    const { inBar, inMore } = splitSections(state);
    return {
      // The dashboard and the More section keep their places at both ends.
      inBar: inBar.slice(1, -1),
      inMore,
    };
  },

  operations: ({ store }: App) => ({
    move(moved: BoardgameTab, target: BoardgameTab) {
      const { orderSections } = store.getState().preferences;
      // Both are places in BoardgameTab, which is how orderSections refers to its tabs, and not
      // positions within the stored order.
      const [from, to] = [BoardgameTab.indexOf(moved), BoardgameTab.indexOf(target)];
      store.dispatch(OrderSectionsMenuAction(moveTo(orderSections, from, to)));
    },
    reset: () => store.dispatch(OrderSectionsMenuAction(PreferencesState.getBoardGameTabOrdered())),
  }),
};
