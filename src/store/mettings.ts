import { createAction } from '@reduxjs/toolkit';
import type { MettingState } from '#/models/metting_state';
import { sliceReducer } from '#/store/slice_reducer';

export type MettingsState = Readonly<{
  /** By name, the unfinished ones first. */
  mettings: readonly MettingState[];
  loading: boolean;
  /** Which game nights the list shows. Saved. */
  pending: boolean;
  completed: boolean;
}>;

export const MettingsState = {
  init: (): MettingsState => ({ mettings: [], loading: true, pending: true, completed: true }),
};

export const LoadMettingsAction = createAction<readonly MettingState[]>('LoadMettingsAction');
export const LoadingMettingsAction = createAction<boolean>('LoadingMettingsAction');
export const LoadPendingMettingsAction = createAction<boolean>('LoadPendingMettingsAction');
export const LoadCompletedMettingsAction = createAction<boolean>('LoadCompletedMettingsAction');

export const mettingsStateReducer = sliceReducer(MettingsState.init, slice =>
  slice
    .set(LoadMettingsAction, 'mettings')
    .set(LoadingMettingsAction, 'loading')
    .set(LoadPendingMettingsAction, 'pending')
    .set(LoadCompletedMettingsAction, 'completed'),
);
