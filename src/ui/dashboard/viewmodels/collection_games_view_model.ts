import type { App } from '#/app/app';
import { updateColletions } from '#/lists/plays';
import { SearchGameType } from '#/models/enumerations';
import type { AppState } from '#/store/app_state';
import {
  LoadSearchAllAction,
  LoadSearchFortradeAction,
  LoadSearchOwnAction,
  LoadSearchPreorderedAction,
  LoadSearchPrevownedAction,
  LoadSearchWantAction,
  LoadSearchWantToBuyAction,
  LoadSearchWantToPlayAction,
  LoadSearchWishlistAction,
} from '#/store/games';
import { TabAction } from '#/store/tab';

/** The preference that shows a status, its number of games, and the filter that finds them. */
const statuses = {
  ALL: ['totalGamesDashboard', 'countGames', LoadSearchAllAction],
  OWN: ['ownDashboard', 'countOwnedGames', LoadSearchOwnAction],
  PREVOWNED: ['prevownedDashboard', 'countPrevOwnedGames', LoadSearchPrevownedAction],
  FORTRADE: ['fortradeDashboard', 'countForTradeGames', LoadSearchFortradeAction],
  WANT: ['wantDashboard', 'conuntWantGames', LoadSearchWantAction],
  WANTTOPLAY: ['wanttoplayDashboard', 'countWantToPlayGames', LoadSearchWantToPlayAction],
  WANTTOBUY: ['wanttobuyDashboard', 'countWantToBuyGames', LoadSearchWantToBuyAction],
  WISHLIST: ['wishlistDashboard', 'countWishlistGames', LoadSearchWishlistAction],
  PREORDERED: ['preorderedDashboard', 'countPreOrderedGames', LoadSearchPreorderedAction],
} as const satisfies Record<SearchGameType, unknown>;

export const CollectionGamesViewModel = {
  select: ({ preferences, dashboard }: AppState) => ({
    counters: SearchGameType.flatMap(type => {
      const [isShown, count] = statuses[type];
      return preferences[isShown] ? { type, count: dashboard.collection[count] } : [];
    }),
  }),

  reads: [updateColletions],

  operations: ({ store }: App) => ({
    showGames(type: SearchGameType) {
      const [, , filter] = statuses[type];
      // Takes every other status out of the filter.
      store.dispatch(LoadSearchAllAction(false));
      store.dispatch(filter(true));
      store.dispatch(TabAction('GAMES'));
    },
  }),
};
