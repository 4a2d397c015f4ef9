import { LocationState } from '#/models/location_state';
import type { Draft } from '#/models/repository/record';
import type { Services } from '#/modules/services';

/** Stores a new location and gives back the stored one. */
export async function createLocation(
  services: Services,
  location: Draft<LocationState>,
): Promise<LocationState> {
  const { locationsService } = services.repository;
  const id = await locationsService.addLocation(LocationState.toRepository(location));
  return { ...location, id };
}
