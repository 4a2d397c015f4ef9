import { createAction } from '@reduxjs/toolkit';
import type { LentState } from '#/models/lent_state';
import { sliceReducer } from '#/store/slice_reducer';

export type LentsState = Readonly<{
  lents: readonly LentState[];
  /** Until it has been read for the first time. */
  loading: boolean;
}>;

export const LentsState = {
  init: (): LentsState => ({ lents: [], loading: true }),
};

export const LoadLentsAction = createAction<readonly LentState[]>('LoadLentsAction');
export const LoadingLentsAction = createAction<boolean>('LoadingLentsAction');

export const lentsStateReducer = sliceReducer(LentsState.init, slice =>
  slice.set(LoadLentsAction, 'lents').set(LoadingLentsAction, 'loading'),
);
