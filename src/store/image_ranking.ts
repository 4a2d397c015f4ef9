import type { GameState } from '#/models/game_state';
import { defineSlice } from '#/store/define_slice';

/** The picture of the user's favourite games. All but the loaded games is saved. */
export type ImageRankingState = Readonly<{
  /** BGG ids; null for a place without a game. */
  boardGameIds: readonly (number | null)[];
  /** The games of the ranking that have been read so far, in no order. */
  gamesState: readonly GameState[];
  title: string;
  caption: string;
  /** Games a side. */
  gridSize: number;
  showNumberRanking: boolean;
}>;

export const ImageRankingState = {
  init: (): ImageRankingState => ({
    boardGameIds: [],
    gamesState: [],
    title: '',
    caption: '#Ludorin',
    gridSize: 3,
    showNumberRanking: true,
  }),
};

const slice = defineSlice(ImageRankingState.init);

export const LoadBoardGameIdsImageRankingAction = slice.set(
  'LoadBoardGameIdsImageRankingAction',
  'boardGameIds',
);
export const LoadBoardGamesImageRankingAction = slice.on(
  'LoadBoardGamesImageRankingAction',
  (state, found: readonly GameState[]) => {
    const ids = new Set(found.map(({ bggId }) => bggId));
    return {
      ...state,
      gamesState: [...found, ...state.gamesState.filter(({ bggId }) => !ids.has(bggId))],
    };
  },
);
export const LoadTitleImageRankingAction = slice.set('LoadTitleImageRankingAction', 'title');
export const LoadCaptionImageRankingAction = slice.set('LoadCaptionImageRankingAction', 'caption');
export const LoadGridSizeImageRankingAction = slice.set(
  'LoadGridSizeImageRankingAction',
  'gridSize',
);
export const LoadShowNumberImageRankingAction = slice.set(
  'LoadShowNumberImageRankingAction',
  'showNumberRanking',
);

export const imageRankingReducer = slice.reducer;
