import type { App } from '#/app/app';
import { updateLocations } from '#/lists/locations';
import type { AppState } from '#/store/app_state';
import { LoadFilteredLocationsAction } from '#/store/locations';
import { filterByName } from '#/ui/widgets/dialog/viewmodels/named_items';

export const LocationsContainerViewModel = {
  select: ({ locations }: AppState) => locations,

  reads: [updateLocations],

  operations(app: App) {
    const { store } = app;
    return {
      filter(text: string): void {
        const { locations } = store.getState().locations;
        store.dispatch(LoadFilteredLocationsAction(filterByName(locations, text)));
      },
    };
  },
};
