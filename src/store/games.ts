import { createAction } from '@reduxjs/toolkit';
import type { GameFieldsType } from '#/models/enumerations';
import type { StoredGame } from '#/models/game_state';
import { sliceReducer } from '#/store/slice_reducer';

/** A list of games with its filters. All but the lists and the loading mark is saved. */
export type BoardGamesState = Readonly<{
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
  searchAll: boolean;
  searchOwn: boolean;
  searchPrevowned: boolean;
  searchFortrade: boolean;
  searchWant: boolean;
  searchWanttoplay: boolean;
  searchWanttobuy: boolean;
  searchWishlist: boolean;
  searchPreordered: boolean;
  tags: readonly string[];
}>;

const noStatus = {
  searchOwn: false,
  searchPrevowned: false,
  searchFortrade: false,
  searchWant: false,
  searchWanttoplay: false,
  searchWanttobuy: false,
  searchWishlist: false,
  searchPreordered: false,
};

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
    searchAll: true,
    ...noStatus,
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
export const LoadSearchAllAction = createAction<boolean>('LoadSearchAllAction');
export const LoadSearchOwnAction = createAction<boolean>('LoadSearchOwnAction');
export const LoadSearchPrevownedAction = createAction<boolean>('LoadSearchPrevownedAction');
export const LoadSearchFortradeAction = createAction<boolean>('LoadSearchFortradeAction');
export const LoadSearchWantAction = createAction<boolean>('LoadSearchWantAction');
export const LoadSearchWantToPlayAction = createAction<boolean>('LoadSearchWantToPlayAction');
export const LoadSearchWantToBuyAction = createAction<boolean>('LoadSearchWantToBuyAction');
export const LoadSearchWishlistAction = createAction<boolean>('LoadSearchWishlistAction');
export const LoadSearchPreorderedAction = createAction<boolean>('LoadSearchPreorderedAction');

/** Searching by a status ends the search in the whole collection. */
const byStatus = (field: keyof typeof noStatus) => (state: BoardGamesState, wanted: boolean) => ({
  ...state,
  [field]: wanted,
  searchAll: false,
});

export const gamesStateReducer = sliceReducer(BoardGamesState.init, slice =>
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
    .on(LoadSearchAllAction, (state, searchAll) => ({ ...state, ...noStatus, searchAll }))
    .on(LoadSearchOwnAction, byStatus('searchOwn'))
    .on(LoadSearchPrevownedAction, byStatus('searchPrevowned'))
    .on(LoadSearchFortradeAction, byStatus('searchFortrade'))
    .on(LoadSearchWantAction, byStatus('searchWant'))
    .on(LoadSearchWantToPlayAction, byStatus('searchWanttoplay'))
    .on(LoadSearchWantToBuyAction, byStatus('searchWanttobuy'))
    .on(LoadSearchWishlistAction, byStatus('searchWishlist'))
    .on(LoadSearchPreorderedAction, byStatus('searchPreordered')),
);
