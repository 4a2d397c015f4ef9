import { defineSlice } from '#/store/define_slice';
import { LocationsState } from '#/store/locations';

const slice = defineSlice(LocationsState.init);

export const LoadLocationsOnDialogAction = slice.set('LoadLocationsOnDialogAction', 'locations');

/** The locations to choose from in a dialog, apart from the locations list below it. */
export const locationsOnDialogStateReducer = slice.reducer;
