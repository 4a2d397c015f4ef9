import { createAction } from '@reduxjs/toolkit';
import { collectionStatuses, typeOfStatus } from '#/models/edit_collection';
import type { GameFieldsType } from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import { type CollectionFilters, searchGameTypes } from '#/store/search_game_types';
import { sliceReducer } from '#/store/slice_reducer';

/** A list of games with its filters. All but the lists and the loading mark is saved. */
export type BoardGamesState = Readonly<
  CollectionFilters & {
    /** What is left of the collection after the filters, sorted. */
    games: readonly StoredGame[];
    /** Until it has been read for the first time. */
    loading: boolean;
    filter: GameFieldsType;
    order: GameFieldsType;
    orderAsc: boolean;
    showExpansion: boolean;
    /** These three are off at 0. */
    numberOfPlayersFilter: number;
    timeFilter: number;
    ageFilter: number;
    tags: readonly string[];
  }
>;

const allGames = Object.fromEntries(
  Object.entries(searchGameTypes).map(([type, { filter }]) => [filter, type === 'ALL']),
) as CollectionFilters;

export const BoardGamesState = {
  init: (): BoardGamesState => ({
    games: [],
    loading: true,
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

export const LoadGamesAction = createAction<readonly StoredGame[]>('LoadGamesAction');
export const LoadingGamesAction = createAction<boolean>('LoadingGamesAction');
export const LoadFilterGameFieldsTypeAction = createAction<GameFieldsType>(
  'LoadFilterGameFieldsTypeAction',
);
export const LoadOrderGameFieldsTypeAction = createAction<GameFieldsType>(
  'LoadOrderGameFieldsTypeAction',
);
export const LoadOrderAscGameAction = createAction<boolean>('LoadOrderAscGameAction');
export const LoadShowExpansionFilterAction = createAction<boolean>('LoadShowExpansionFilterAction');
export const LoadNumberOfPlayersFilterAction = createAction<number>(
  'LoadNumberOfPlayersFilterAction',
);
export const LoadTimeFilterAction = createAction<number>('LoadTimeFilterAction');
export const LoadAgeFilterAction = createAction<number>('LoadAgeFilterAction');
export const LoadTagsFilterAction = createAction<readonly string[]>('LoadTagsFilterAction');

export const gamesStateReducer = sliceReducer(BoardGamesState.init, slice => {
  slice
    .set(LoadGamesAction, 'games')
    .set(LoadingGamesAction, 'loading')
    .set(LoadFilterGameFieldsTypeAction, 'filter')
    .set(LoadOrderGameFieldsTypeAction, 'order')
    .set(LoadOrderAscGameAction, 'orderAsc')
    .set(LoadShowExpansionFilterAction, 'showExpansion')
    .set(LoadNumberOfPlayersFilterAction, 'numberOfPlayersFilter')
    .set(LoadTimeFilterAction, 'timeFilter')
    .set(LoadAgeFilterAction, 'ageFilter')
    .set(LoadTagsFilterAction, 'tags')
    .on(searchGameTypes.ALL.search, (state, searchAll) => ({ ...state, ...allGames, searchAll }));
  for (const status of collectionStatuses) {
    const { search, filter } = searchGameTypes[typeOfStatus(status)];
    // Searching by a status ends the search in the whole collection.
    slice.on(search, (state, wanted) => ({ ...state, [filter]: wanted, searchAll: false }));
  }
});
