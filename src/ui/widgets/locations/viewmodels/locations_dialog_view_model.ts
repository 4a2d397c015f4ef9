/*
 * Supplies both location dialogs with their list and a way to store a new location. The reading
 * fetches the rows, sorts them by name and puts them in the store, from which `select` takes them.
 */
import type { App } from '#/app/app';
import { byName } from '#/extensions/list';
import { reading } from '#/lists/reading';
import { LocationState } from '#/models/location_state';
import type { Draft } from '#/models/repository/record';
import { createLocation } from '#/modules/locations';
import type { AppState } from '#/store/app_state';
import { LoadLocationsOnDialogAction } from '#/store/locations_on_dialog';

const readLocations = reading(['Location'], async ({ repository }: App, show) => {
  const rows = await repository.locationsService.getLocations();
  // `map` makes a new array, so sorting in place leaves the service's rows in their order.
  const locations = rows.map(LocationState.fromRepository).sort(byName);
  show(LoadLocationsOnDialogAction(locations));
});

/** The locations to choose from. */
export const LocationsDialogViewModel = {
  select: ({ locationsOnDialog }: AppState) => ({
    items: locationsOnDialog.locations,
  }),

  reads: [readLocations],

  operations: (app: App) => ({
    create: (location: Draft<LocationState>) => createLocation(app, location),
  }),
};
