import { createAction } from '@reduxjs/toolkit';
import type { LocationState } from '#/models/location_state';
import { sliceReducer } from '#/store/slice_reducer';

export type LocationsState = Readonly<{
  locations: readonly LocationState[];
  /** The locations that match the typed text. */
  filteredLocations: readonly LocationState[];
  /** Until it has been read for the first time. */
  loading: boolean;
}>;

export const LocationsState = {
  init: (): LocationsState => ({ locations: [], filteredLocations: [], loading: true }),
};

export const LoadLocationsAction = createAction<readonly LocationState[]>('LoadLocationsAction');
export const LoadFilteredLocationsAction = createAction<readonly LocationState[]>(
  'LoadFilteredLocationsAction',
);
export const LoadingLocationsAction = createAction<boolean>('LoadingLocationsAction');

export const locationsStateReducer = sliceReducer(LocationsState.init, slice =>
  slice
    .set(LoadLocationsAction, 'locations', 'filteredLocations')
    .set(LoadFilteredLocationsAction, 'filteredLocations')
    .set(LoadingLocationsAction, 'loading'),
);
