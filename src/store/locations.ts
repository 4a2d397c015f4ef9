import { createAction } from '@reduxjs/toolkit';
import type { LocationState } from '#/models/location_state';
import { sliceReducer } from '#/store/slice_reducer';

export type LocationsState = Readonly<{
  locations: readonly LocationState[];
  /** Until it has been read for the first time. */
  loading: boolean;
}>;

export const LocationsState = {
  init: (): LocationsState => ({ locations: [], loading: true }),
};

export const LoadLocationsAction = createAction<readonly LocationState[]>('LoadLocationsAction');
export const LoadingLocationsAction = createAction<boolean>('LoadingLocationsAction');

export const locationsStateReducer = sliceReducer(LocationsState.init, slice =>
  slice.set(LoadLocationsAction, 'locations').set(LoadingLocationsAction, 'loading'),
);
