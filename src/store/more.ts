import { createAction } from '@reduxjs/toolkit';
import { sliceReducer } from '#/store/slice_reducer';

/** The last section of the main menu. */
export type MoreState = Readonly<{
  /** Null until they have been counted. */
  countPlays: number | null;
}>;

export const MoreState = {
  init: (): MoreState => ({ countPlays: null }),
};

export const LoadCountPlaysMoreAction = createAction<number>('LoadCountPlaysMoreAction');

export const moreStateReducer = sliceReducer(MoreState.init, slice =>
  slice.set(LoadCountPlaysMoreAction, 'countPlays'),
);
