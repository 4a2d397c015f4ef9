import type { LocationState } from '#/models/location_state';
import { defineSlice } from '#/store/define_slice';

export type LocationsState = Readonly<{
  locations: readonly LocationState[];
  /** Until it has been read for the first time. */
  loading: boolean;
}>;

export const LocationsState = {
  init: (): LocationsState => ({ locations: [], loading: true }),
};

const slice = defineSlice(LocationsState.init);

export const LoadLocationsAction = slice.set('LoadLocationsAction', 'locations');
export const LoadingLocationsAction = slice.set('LoadingLocationsAction', 'loading');

export const locationsStateReducer = slice.reducer;
