/*
 * Reads and writes the places where games are played, and clears away those that nothing names.
 * Simple calls go straight to the `Table` in `#locations`, while merging and bulk deletion work
 * through `tx` in a transaction, so that their steps take effect together or not at all.
 */
import { LocationRepository } from '#/models/repository/location_repository';
import type { Stored } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { getUsedIds, replaceReferences } from '#/services/database/references';
import { DatabaseService } from '#/services/repositories/database_service';

export class RepositoryLocationsService extends DatabaseService {
  readonly #locations = new Table(this, LocationRepository);

  getLocations(): Promise<Stored<LocationRepository>[]> {
    return this.#locations.all('ORDER BY name');
  }

  getLocationsByIds(ids: readonly number[]): Promise<Stored<LocationRepository>[]> {
    // One JSON array fills the single placeholder, whatever the number of ids. An id without a row
    // is simply missing from the result.
    return this.#locations.all('WHERE id IN (SELECT value FROM json_each(?)) ORDER BY name DESC', [
      ids,
    ]);
  }

  addLocation(location: LocationRepository): Promise<number> {
    return this.#locations.insert(location);
  }

  updateLocation(location: LocationRepository): Promise<number> {
    return this.#locations.update(location);
  }

  /** Deletes the old place; everything that named it names the new one. */
  async mergeLocations(oldId: number, newId: number): Promise<void> {
    await this.transaction(async tx => {
      // The references have to move first: deleting a place empties them in its plays, and nothing
      // would then lead to `newId`.
      await replaceReferences(tx.database, LocationRepository.table, new Map([[oldId, newId]]));
      await tx.deleteLocationById(oldId);
    });
  }

  /** The plays there stay. */
  deleteLocationById(id: number): Promise<number> {
    return this.#locations.delete(id);
  }

  /** Locations without plays and planned game nights. */
  async getUnusedLocations(): Promise<Stored<LocationRepository>[]> {
    const used = await getUsedIds(this.database, LocationRepository.table);
    return (await this.getLocations()).filter(({ id }) => !used.has(id));
  }

  /** Of these places, those that are still unused. */
  deleteUnusedLocations(ids: readonly number[]): Promise<void> {
    return this.transaction(async tx => {
      // Looked up again inside the transaction, since a place may have been used after the caller
      // chose it. Given 1 and 3, where a play names 1, only 3 goes.
      const unused = await tx.getUnusedLocations();
      for (const { id } of unused) if (ids.includes(id)) await tx.deleteLocationById(id);
    });
  }
}
