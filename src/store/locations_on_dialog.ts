import { createAction } from '@reduxjs/toolkit';
import type { LocationState } from '#/models/location_state';
import { LocationsState } from '#/store/locations';
import { sliceReducer } from '#/store/slice_reducer';

export const LoadLocationsOnDialogAction = createAction<readonly LocationState[]>(
  'LoadLocationsOnDialogAction',
);

/** The locations to choose from in a dialog, apart from the locations list below it. */
export const locationsOnDialogStateReducer = sliceReducer(LocationsState.init, slice =>
  slice.set(LoadLocationsOnDialogAction, 'locations'),
);
