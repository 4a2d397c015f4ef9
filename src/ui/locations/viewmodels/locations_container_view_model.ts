/*
 * Passes on the store's locations and names the read that fills them.
 */
import { updateLocations } from '#/lists/locations';
import type { AppState } from '#/store/app_state';

export const LocationsContainerViewModel = {
  select: ({ locations }: AppState) => locations,

  reads: [updateLocations],

  operations: () => ({}),
};
