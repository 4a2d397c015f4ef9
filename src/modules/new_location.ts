import { LocationState } from '#/models/location_state';
import type { Draft } from '#/models/repository/record';
import type { Services } from '#/modules/services';

/** Two names that differ in nothing else mean one place. */
export const inShort = (name: string): string => name.trim().toLowerCase();

/**
 * Stores a new location and gives back the stored one. A name that is there already means the same
 * place: two of them would share its plays.
 */
export const createLocation = (
  { repository }: Services,
  location: Draft<LocationState>,
): Promise<LocationState> =>
  repository.transaction(async ({ locationsService }) => {
    const known = await locationsService.getLocations();
    const same = known.find(({ name }) => inShort(name) === inShort(location.name));
    if (same) return LocationState.fromRepository(same);
    const id = await locationsService.addLocation(LocationState.toRepository(location));
    return { ...location, id };
  });
