/*
 * Holds the list of locations, null until loaded and replaced as a whole.
 */
import type { LocationState } from '#/models/location_state';
import { defineSlice } from '#/store/define_slice';

export type LocationsState = Readonly<{
  locations: readonly LocationState[] | null;
}>;

/**
 * The dialog's slice starts from this init too, so a new field appears in both.
 */
export const LocationsState = {
  init: (): LocationsState => ({ locations: null }),
};

const slice = defineSlice(LocationsState.init);

export const LoadLocationsAction = slice.set('LoadLocationsAction', 'locations');

export const locationsStateReducer = slice.reducer;
