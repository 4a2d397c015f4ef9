/*
 * Holds a list of games with the sorting and filters that belong to it. Most actions replace a
 * single field, and the reducer itself neither filters nor sorts: games is stored as it is handed
 * in. The search filters are tied to each other, so their changes are registered by hand, under
 * action types that come from searchGameTypes.
 */
import { collectionStatuses, typeOfStatus } from '#/models/edit_collection';
import type { GameFieldsType } from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import { defineSlice } from '#/store/define_slice';
import { type CollectionFilters, searchGameTypes } from '#/store/search_game_types';

/** A list of games with its filters. All but the lists and the loading mark is saved. */
export type BoardGamesState = Readonly<
  CollectionFilters & {
    /** The collection after filters and sorting. */
    games: readonly StoredGame[] | null;
    filter: GameFieldsType;
    order: GameFieldsType;
    orderAsc: boolean;
    showExpansion: boolean;
    /** 0 switches one of these three filters off. */
    numberOfPlayersFilter: number;
    timeFilter: number;
    ageFilter: number;
    tags: readonly string[];
  }
>;

/**
 * Maps the filter name of each search type to whether it starts switched on, which holds for ALL
 * alone: searchAll is true, while searchOwn, searchWishlist and the like are false. A search type
 * added to searchGameTypes gets its starting value here by itself.
 */
const allGames = Object.fromEntries(
  Object.entries(searchGameTypes).map(([type, { filter }]) => [filter, type === 'ALL']),
) as CollectionFilters;

export const BoardGamesState = {
  init: (): BoardGamesState => ({
    games: null,
    filter: 'NAME',
    order: 'NAME',
    orderAsc: true,
    showExpansion: true,
    numberOfPlayersFilter: 0,
    timeFilter: 0,
    ageFilter: 0,
    ...allGames,
    tags: [],
  }),
};

const slice = defineSlice(BoardGamesState.init);

export const LoadGamesAction = slice.set('LoadGamesAction', 'games');
export const LoadFilterGameFieldsTypeAction = slice.set('LoadFilterGameFieldsTypeAction', 'filter');
export const LoadOrderGameFieldsTypeAction = slice.set('LoadOrderGameFieldsTypeAction', 'order');
export const LoadOrderAscGameAction = slice.set('LoadOrderAscGameAction', 'orderAsc');
export const LoadShowExpansionFilterAction = slice.set(
  'LoadShowExpansionFilterAction',
  'showExpansion',
);
export const LoadNumberOfPlayersFilterAction = slice.set(
  'LoadNumberOfPlayersFilterAction',
  'numberOfPlayersFilter',
);
export const LoadTimeFilterAction = slice.set('LoadTimeFilterAction', 'timeFilter');
export const LoadAgeFilterAction = slice.set('LoadAgeFilterAction', 'ageFilter');
export const LoadTagsFilterAction = slice.set('LoadTagsFilterAction', 'tags');
/** Of the filters, only those by status and for expansions stay. */
export const ClearLimitsOfGamesAction = slice.on('ClearLimitsOfGamesAction', state => ({
  ...state,
  numberOfPlayersFilter: 0,
  timeFilter: 0,
  ageFilter: 0,
  tags: [],
}));

// The action creator already exists in searchGameTypes, so what slice.on returns is not needed.
// searchAll must come after allGames, whose own searchAll is true and would otherwise override a
// payload of false.
slice.on(searchGameTypes.ALL.search.type, (state, searchAll: boolean) => ({
  ...state,
  ...allGames,
  searchAll,
}));
// Registers one change for each status when the module loads; slice.on throws if two statuses
// share an action type. Statuses add up: after OWN and then WISHLIST with true, both filters are
// on and searchAll is off.
for (const status of collectionStatuses) {
  const { search, filter } = searchGameTypes[typeOfStatus(status)];
  // Searching by a status ends the search in the whole collection.
  slice.on(search.type, (state, wanted: boolean) => ({
    ...state,
    [filter]: wanted,
    searchAll: false,
  }));
}

export const gamesStateReducer = slice.reducer;
