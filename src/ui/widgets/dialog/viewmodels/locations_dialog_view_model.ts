/*
 * Connects the choice of a location with the store, the database and the creation of new
 * locations. `select` gives the view the filtered list, while `operations` passes `namedItems`
 * what it needs to know about locations and adds `create`.
 */
import type { App } from '#/app/app';
import { LocationState } from '#/models/location_state';
import type { Draft } from '#/models/repository/record';
import { createLocation } from '#/modules/new_location';
import type { AppState } from '#/store/app_state';
import {
  LoadFilteredLocationsOnDialogAction,
  LoadLocationsOnDialogAction,
} from '#/store/locations_on_dialog';
import { namedItems } from '#/ui/widgets/dialog/viewmodels/named_items';

/** The locations to choose from. */
export const LocationsDialogViewModel = {
  select: ({ locationsOnDialog }: AppState) => ({ items: locationsOnDialog.filteredLocations }),

  operations: (app: App) => ({
    ...namedItems(app, {
      read: async () =>
        (await app.repository.locationsService.getLocations()).map(LocationState.fromRepository),
      // The whole list, not the filtered one that the view shows.
      select: ({ locationsOnDialog }) => locationsOnDialog.locations,
      loaded: LoadLocationsOnDialogAction,
      filtered: LoadFilteredLocationsOnDialogAction,
    }),
    create: (location: Draft<LocationState>) => createLocation(app, location),
  }),
};
