import { createAction } from '@reduxjs/toolkit';
import type { GameState } from '#/models/game_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The picture of the user's favourite games. All but the loaded games is saved. */
export type ImageRankingState = Readonly<{
  /** BGG ids; null for a place without a game. */
  boardGameIds: readonly (number | null)[];
  /** Those games that have been found so far, in no order. */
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

export const LoadBoardGameIdsImageRankingAction = createAction<readonly (number | null)[]>(
  'LoadBoardGameIdsImageRankingAction',
);
export const LoadBoardGamesImageRankingAction = createAction<readonly GameState[]>(
  'LoadBoardGamesImageRankingAction',
);
export const LoadTitleImageRankingAction = createAction<string>('LoadTitleImageRankingAction');
export const LoadCaptionImageRankingAction = createAction<string>('LoadCaptionImageRankingAction');
export const LoadGridSizeImageRankingAction = createAction<number>(
  'LoadGridSizeImageRankingAction',
);
export const LoadShowNumberImageRankingAction = createAction<boolean>(
  'LoadShowNumberImageRankingAction',
);

export const imageRankingReducer = sliceReducer(ImageRankingState.init, slice =>
  slice
    .set(LoadBoardGameIdsImageRankingAction, 'boardGameIds')
    .on(LoadBoardGamesImageRankingAction, (state, found) => {
      const ids = new Set(found.map(({ bggId }) => bggId));
      return {
        ...state,
        gamesState: [...found, ...state.gamesState.filter(({ bggId }) => !ids.has(bggId))],
      };
    })
    .set(LoadTitleImageRankingAction, 'title')
    .set(LoadCaptionImageRankingAction, 'caption')
    .set(LoadGridSizeImageRankingAction, 'gridSize')
    .set(LoadShowNumberImageRankingAction, 'showNumberRanking'),
);
