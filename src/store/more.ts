import { createAction } from '@reduxjs/toolkit';
import type { GameState } from '#/models/game_state';
import { sliceReducer } from '#/store/slice_reducer';

/** The last section of the main menu. */
export type MoreState = Readonly<{
  loading: boolean;
  games: readonly GameState[];
  countPlays: number;
}>;

export const MoreState = {
  init: (): MoreState => ({ loading: false, games: [], countPlays: 0 }),
};

export const LoadCountPlaysMoreAction = createAction<number>('LoadCountPlaysMoreAction');

export const moreStateReducer = sliceReducer(MoreState.init, slice =>
  slice.set(LoadCountPlaysMoreAction, 'countPlays'),
);
