import { createAction } from '@reduxjs/toolkit';
import type { BoardGame } from '#/models/bgg_board_game/board_game';
import { sliceReducer } from '#/store/slice_reducer';

/** The picture of the user's favourite games. All but the loaded games is saved. */
export type ImageRankingState = Readonly<{
  /** BGG ids; null for a place without a game. */
  boardGameIds: readonly (number | null)[];
  gamesState: readonly (BoardGame | null)[];
  title: string;
  caption: string;
  /** Games a side. */
  gridSize: number;
  loading: boolean;
  showNumberRanking: boolean;
}>;

export const ImageRankingState = {
  init: (): ImageRankingState => ({
    boardGameIds: [null, null, null],
    gamesState: [null, null, null],
    title: '',
    caption: '#Ludorin',
    gridSize: 3,
    loading: false,
    showNumberRanking: true,
  }),
};

export const LoadBoardGameIdsImageRankingAction = createAction<readonly (number | null)[]>(
  'LoadBoardGameIdsImageRankingAction',
);
export const LoadBoardGamesImageRankingAction = createAction<readonly (BoardGame | null)[]>(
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
export const LoadingImageRankingAction = createAction<boolean>('LoadingImageRankingAction');

export const imageRankingReducer = sliceReducer(ImageRankingState.init, slice =>
  slice
    .set(LoadBoardGameIdsImageRankingAction, 'boardGameIds')
    .set(LoadBoardGamesImageRankingAction, 'gamesState')
    .set(LoadTitleImageRankingAction, 'title')
    .set(LoadCaptionImageRankingAction, 'caption')
    .set(LoadGridSizeImageRankingAction, 'gridSize')
    .set(LoadShowNumberImageRankingAction, 'showNumberRanking')
    .set(LoadingImageRankingAction, 'loading'),
);
