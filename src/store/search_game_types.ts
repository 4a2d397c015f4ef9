/*
 * Lists the collection's statuses in one table that ties each to its label, picture, colour,
 * counter, dashboard preference, filter and search action. The types at the end are derived from
 * the table, so the keys of the counts, preferences and filters follow its rows. A new status
 * therefore starts with a row here, and the compiler then asks for the matching fields where those
 * types are used.
 */
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { CollectionState } from '#/models/collection_state';
import type { SearchGameType } from '#/models/enumerations';
import { blue, cyan, deepPurple, green, indigo, orange, pink, red, teal } from '#/res/hues';
import { ResSvg, type SvgPicture } from '#/res/res_svg';
import { createAction } from '#/store/action';

/**
 * Only checks the rows. Their exact strings survive because the table uses `satisfies` instead of
 * a type annotation.
 */
type Row = Readonly<{
  /**
   * A key into the localized texts, not the text that is displayed.
   */
  text: TextKey;
  picture: SvgPicture;
  color: string;
  /** How many games have it. */
  count: keyof CollectionState;
  /** The preference that shows that number on the dashboard. */
  dashboard: string;
  /** Whether the collection is searched for it, and the action that decides it. */
  filter: string;
  /**
   * Creates the action and does not dispatch it; the caller has to do that. The flag is the
   * payload: true to search for the status, false to stop.
   */
  search: (wanted: boolean) => unknown;
}>;

/** The statuses of the collection, and all of them together, with what the application knows of each. */
export const searchGameTypes = {
  ALL: {
    text: 'all_games',
    picture: ResSvg.allGames,
    color: red[500],
    count: 'countGames',
    dashboard: 'totalGamesDashboard',
    filter: 'searchAll',
    search: createAction<boolean>('LoadSearchAllAction'),
  },
  OWN: {
    text: 'own',
    picture: ResSvg.owned,
    color: blue[500],
    count: 'countOwnedGames',
    dashboard: 'ownDashboard',
    filter: 'searchOwn',
    search: createAction<boolean>('LoadSearchOwnAction'),
  },
  PREVOWNED: {
    text: 'prevowned',
    picture: ResSvg.prevOwned,
    color: cyan[500],
    count: 'countPrevOwnedGames',
    dashboard: 'prevownedDashboard',
    filter: 'searchPrevowned',
    search: createAction<boolean>('LoadSearchPrevownedAction'),
  },
  FORTRADE: {
    text: 'fortrade',
    picture: ResSvg.forTrade,
    color: green[500],
    count: 'countForTradeGames',
    dashboard: 'fortradeDashboard',
    filter: 'searchFortrade',
    search: createAction<boolean>('LoadSearchFortradeAction'),
  },
  WANT: {
    text: 'want',
    picture: ResSvg.want,
    color: deepPurple[500],
    count: 'conuntWantGames',
    dashboard: 'wantDashboard',
    filter: 'searchWant',
    search: createAction<boolean>('LoadSearchWantAction'),
  },
  WANTTOPLAY: {
    text: 'wanttoplay',
    picture: ResSvg.wantToPlay,
    color: indigo[500],
    count: 'countWantToPlayGames',
    dashboard: 'wanttoplayDashboard',
    filter: 'searchWanttoplay',
    search: createAction<boolean>('LoadSearchWantToPlayAction'),
  },
  WANTTOBUY: {
    text: 'wanttobuy',
    picture: ResSvg.wantToBuy,
    color: orange[500],
    count: 'countWantToBuyGames',
    dashboard: 'wanttobuyDashboard',
    filter: 'searchWanttobuy',
    search: createAction<boolean>('LoadSearchWantToBuyAction'),
  },
  WISHLIST: {
    text: 'wishlist',
    picture: ResSvg.wishlist,
    color: pink[500],
    count: 'countWishlistGames',
    dashboard: 'wishlistDashboard',
    filter: 'searchWishlist',
    search: createAction<boolean>('LoadSearchWishlistAction'),
  },
  PREORDERED: {
    text: 'preordered',
    picture: ResSvg.preordered,
    color: teal[500],
    count: 'countPreOrderedGames',
    dashboard: 'preorderedDashboard',
    filter: 'searchPreordered',
    search: createAction<boolean>('LoadSearchPreorderedAction'),
  },
} as const satisfies Record<SearchGameType, Row>;

/**
 * Indexing by `SearchGameType` gives the union of all the `count` strings, which `as const` keeps
 * as literals. The spelling in a row is thus the key itself and must match `CollectionState`, as
 * with `conuntWantGames`.
 */
export type CollectionCounts = Record<(typeof searchGameTypes)[SearchGameType]['count'], number>;
/**
 * Becomes part of `PreferencesState`: the row `OWN` yields the boolean `ownDashboard`. Renaming a
 * string in the table renames the preference too, so its default in `init` has to follow.
 */
export type DashboardCounters = Record<
  (typeof searchGameTypes)[SearchGameType]['dashboard'],
  boolean
>;
/**
 * Works the same way for the filters, so `OWN` yields `searchOwn`. With `dashboard` and `filter`
 * widened to plain strings, these records would accept any key.
 */
export type CollectionFilters = Record<(typeof searchGameTypes)[SearchGameType]['filter'], boolean>;
