/*
 * Reads locations and play counts side by side and joins them by id for the store.
 */
import { byName } from '#/extensions/list';
import { reading } from '#/lists/reading';
import { LocationState } from '#/models/location_state';
import type { Services } from '#/modules/services';
import { LoadLocationsAction } from '#/store/locations';

/** All locations by name, each with the plays that happened there. */
export const updateLocations = reading(
  ['Location', 'Plays'],
  async ({ repository }: Services, show): Promise<void> => {
    const { locationsService, countsService } = repository;
    const [rows, counts] = await Promise.all([
      locationsService.getLocations(),
      countsService.getPlaysByLocation(),
    ]);
    // The counts are looked up per row, and a location without an entry there gets 0. The sort
    // makes a new array and leaves the rows alone.
    const locations = rows.toSorted(byName).map(row => ({
      ...LocationState.fromRepository(row),
      countPlays: counts.get(row.id) ?? 0,
    }));
    show(LoadLocationsAction(locations));
  },
);
