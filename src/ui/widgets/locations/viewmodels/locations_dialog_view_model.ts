import type { App } from '#/app/app';
import { byName } from '#/extensions/list';
import { reload } from '#/lists/reload';
import { LocationState } from '#/models/location_state';
import type { Draft } from '#/models/repository/record';
import { createLocation } from '#/modules/new_location';
import type { AppState } from '#/store/app_state';
import { LoadLocationsOnDialogAction } from '#/store/locations_on_dialog';

/** The locations to choose from. */
export const LocationsDialogViewModel = {
  select: ({ locationsOnDialog }: AppState) => ({ items: locationsOnDialog.locations }),

  operations: (app: App) => ({
    load: () =>
      reload(
        app,
        async () =>
          (await app.repository.locationsService.getLocations())
            .map(LocationState.fromRepository)
            .sort(byName),
        LoadLocationsOnDialogAction,
      ),
    create: (location: Draft<LocationState>) => createLocation(app, location),
  }),
};
