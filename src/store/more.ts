import { createAction } from '@reduxjs/toolkit';
import { sliceReducer } from '#/store/slice_reducer';

/** The last section of the main menu. */
export type MoreState = Readonly<{
  countPlays: number;
}>;

export const MoreState = {
  init: (): MoreState => ({ countPlays: 0 }),
};

export const LoadCountPlaysMoreAction = createAction<number>('LoadCountPlaysMoreAction');

export const moreStateReducer = sliceReducer(MoreState.init, slice =>
  slice.set(LoadCountPlaysMoreAction, 'countPlays'),
);
