import type { App } from '#/app/app';
import { updateLocations } from '#/lists/locations';
import type { AppState } from '#/store/app_state';
import { LoadFilteredLocationsAction, LoadingLocationsAction } from '#/store/locations';
import { filterByName } from '#/ui/widgets/dialog/viewmodels/named_items';

export const LocationsContainerViewModel = {
  select: ({ locations }: AppState) => locations,

  operations(app: App) {
    const { store } = app;
    return {
      /** Locations that were shown before stay on the screen while they are read again. */
      async open(): Promise<void> {
        const isEmpty = store.getState().locations.locations.length === 0;
        if (isEmpty) store.dispatch(LoadingLocationsAction(true));
        try {
          await updateLocations(app);
        } finally {
          store.dispatch(LoadingLocationsAction(false));
        }
      },

      filter(text: string): void {
        const { locations } = store.getState().locations;
        store.dispatch(LoadFilteredLocationsAction(filterByName(locations, text)));
      },
    };
  },
};
