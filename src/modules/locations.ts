import { LocationState } from '#/models/location_state';
import type { LocationRepository } from '#/models/repository/location_repository';
import type { Draft, Stored } from '#/models/repository/record';
import type { Services } from '#/modules/services';
import { ResColors } from '#/res/res_colors';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { deleteFromPlays, replaceInHistory } from '#/sync/change_plays';

/** Names that differ only in capitals and blanks mean one place. */
export const inShort = (name: string): string => name.trim().toLowerCase();

/** Another place of the name that this one is to have from now on. */
function findSame(
  { id, name }: Draft<LocationState>,
  known: readonly Stored<LocationRepository>[],
): Stored<LocationRepository> | undefined {
  if (known.find(location => location.id === id)?.name === name) return undefined;
  return known.find(other => other.id !== id && inShort(other.name) === inShort(name));
}

/** All places by their names in short, also by those that they had before. */
export async function getLocationsByName(
  repository: RepositoryService,
): Promise<ReadonlyMap<string, Stored<LocationRepository>>> {
  const rows = await repository.locationsService.getLocations();
  const former = await repository.bggNotesService.getNotes('formerLocation');
  return new Map([
    ...former.flatMap(({ entryId, data }) =>
      rows.filter(({ id }) => id === entryId).map(row => [inShort(data.name), row] as const),
    ),
    ...rows.toReversed().map(row => [inShort(row.name), row] as const),
  ]);
}

/** The place that BGG calls by this name; null without one. For a transaction. */
export async function findOrAddLocation(
  tx: RepositoryService,
  name: string,
): Promise<number | null> {
  if (inShort(name) === '') return null;
  const known = (await getLocationsByName(tx)).get(inShort(name));
  const added = { id: null, name, color: ResColors.getRandomColor() };
  return known?.id ?? tx.locationsService.addLocation(added);
}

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

/** The place with which this one would become one if it were saved. */
export const findNamesake = async (
  { repository }: Services,
  location: LocationState,
): Promise<LocationState | null> => {
  const same = findSame(location, await repository.locationsService.getLocations());
  return same ? LocationState.fromRepository(same) : null;
};

/** If the new name belongs to another location, the user means that both are the same. */
export const saveLocation = ({ repository }: Services, location: LocationState): Promise<void> =>
  repository.transaction(async tx => {
    const { bggNotesService, locationsService } = tx;
    const known = await locationsService.getLocations();
    const before = known.find(({ id }) => id === location.id);
    if (!before) return;
    if (before.name !== location.name) {
      await bggNotesService.add('formerLocation', { name: before.name }, { entryId: before.id });
    }
    const same = findSame(location, known);
    if (same) {
      const plays = await tx.playsService.getPlayIdsByLocation(before.id, null, null);
      await replaceInHistory(tx, plays, 'place', before.id, same.id);
      await locationsService.mergeLocations(before.id, same.id);
    } else await locationsService.updateLocation(LocationState.toRepository(location));
  });

/** The plays stay, without a place. */
export const deleteLocation = (services: Services, id: number): Promise<void> =>
  deleteFromPlays(services, 'place', id);
