import { createAction } from '@reduxjs/toolkit';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import type { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import { sliceReducer } from '#/store/slice_reducer';

/** What a search on BGG found, and the full entries of those games as they arrive. */
export type SearchBGGState = Readonly<{
  boardgamesRef: readonly BoardGameRef[];
  boardgames: readonly BoardGame[];
}>;

export const SearchBGGState = {
  init: (): SearchBGGState => ({ boardgamesRef: [], boardgames: [] }),
};

export const LoadSearchBGGAction = createAction<readonly BoardGameRef[]>('LoadSearchBGGAction');
export const LoadSearchBGGBoardGamesAction = createAction<readonly BoardGame[]>(
  'LoadSearchBGGBoardGamesAction',
);

export const searchBGGStateReducer = sliceReducer(SearchBGGState.init, slice =>
  slice.set(LoadSearchBGGAction, 'boardgamesRef').set(LoadSearchBGGBoardGamesAction, 'boardgames'),
);
