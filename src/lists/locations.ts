import { byName } from '#/extensions/list';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { LocationState } from '#/models/location_state';
import type { Services } from '#/modules/services';
import { LoadingLocationsAction, LoadLocationsAction } from '#/store/locations';

/** All locations by name, each with the plays that happened there. */
export const updateLocations = reading(
  ['Location', 'Plays'],
  async (services: Services): Promise<void> => {
    const { locationsService, countsService } = services.repository;
    const read = async () => {
      const [rows, counts] = await Promise.all([
        locationsService.getLocations(),
        countsService.getPlaysByLocation(),
      ]);
      return rows.toSorted(byName).map(row => ({
        ...LocationState.fromRepository(row),
        countPlays: counts.get(row.id) ?? 0,
      }));
    };
    await reload(services, read, LoadLocationsAction).finally(() =>
      services.store.dispatch(LoadingLocationsAction(false)),
    );
  },
);
