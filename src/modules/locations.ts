import { LocationState } from '#/models/location_state';
import type { LocationRepository } from '#/models/repository/location_repository';
import type { Draft, Stored } from '#/models/repository/record';
import { getFormerNames, noteFormerName } from '#/modules/former_names';
import type { Services } from '#/modules/services';

/** Two names that differ in nothing else mean one place. */
export const inShort = (name: string): string => name.trim().toLowerCase();

const findSame = (
  { id, name }: Draft<LocationState>,
  known: readonly Stored<LocationRepository>[],
) => known.find(other => other.id !== id && inShort(other.name) === inShort(name));

/**
 * Stores a new location and gives back the stored one. A name that is there already means the same
 * place: two of them would share its plays.
 */
export const createLocation = (
  { repository }: Services,
  location: Draft<LocationState>,
): Promise<LocationState> =>
  repository.transaction(async ({ locationsService }) => {
    const same = findSame(location, await locationsService.getLocations());
    if (same) return LocationState.fromRepository(same);
    const id = await locationsService.addLocation(LocationState.toRepository(location));
    return { ...location, id };
  });

/** Whoever gives a place the name of another one says that both are the same. */
export const saveLocation = ({ repository }: Services, location: LocationState): Promise<void> =>
  repository.transaction(async tx => {
    const { locationsService } = tx;
    const known = await locationsService.getLocations();
    const before = known.find(({ id }) => id === location.id);
    if (!before) return;
    const isRenamed = before.name !== location.name;
    const same = isRenamed && findSame(location, known);
    if (same) await locationsService.mergeLocations(location.id, same.id);
    else await locationsService.updateLocation(LocationState.toRepository(location));
    if (!isRenamed) return;
    const former = (await getFormerNames(tx, 'locations')).filter(([, id]) => id === location.id);
    for (const name of [inShort(before.name), ...former.map(([name]) => name)]) {
      await noteFormerName(tx, 'locations', name, same ? same.id : location.id);
    }
  });
