import type { BoardGame } from '#/models/bgg_board_game/board_game';
import type { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import { defineSlice } from '#/store/define_slice';

/** The hits of a search on BGG, and the full entries of those games as they arrive. */
type SearchBGGState = Readonly<{
  boardgamesRef: readonly BoardGameRef[];
  boardgames: readonly BoardGame[];
}>;

const SearchBGGState = {
  init: (): SearchBGGState => ({ boardgamesRef: [], boardgames: [] }),
};

const slice = defineSlice(SearchBGGState.init);

export const LoadSearchBGGAction = slice.set('LoadSearchBGGAction', 'boardgamesRef');
export const LoadSearchBGGBoardGamesAction = slice.set(
  'LoadSearchBGGBoardGamesAction',
  'boardgames',
);

export const searchBGGStateReducer = slice.reducer;
