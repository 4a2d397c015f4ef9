/*
 * Keeps the list of locations and the link that plays have to them through `locationId`. Removing
 * a location concerns two tables, and each has its own method here, so a caller who wants both
 * changes must make both calls.
 */
import { LocationRepository } from '#/models/repository/location_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import { DatabaseService } from '#/services/database_service';
import { Table } from '#/services/database_table';

export class RepositoryLocationsService extends DatabaseService {
  readonly #locations = new Table(this, LocationRepository);
  readonly #plays = new Table(this, PlaysRepository);

  getLocations(): Promise<Stored<LocationRepository>[]> {
    return this.#locations.all('ORDER BY name');
  }

  getLocationById(id: number): Promise<Stored<LocationRepository> | null> {
    return this.#locations.get(id);
  }

  getLocationByName(name: string): Promise<Stored<LocationRepository> | null> {
    return this.#locations.first('WHERE name = ?', [name]);
  }

  /**
   * Sorted by name backwards, unlike `getLocations`. An id without a row is simply absent, so the
   * result can be shorter than `ids`.
   */
  getLocationsByIds(ids: readonly number[]): Promise<Stored<LocationRepository>[]> {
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

  /** The plays there keep its id until `deleteLocationFromPlays`. */
  deleteLocationById(id: number): Promise<number> {
    return this.#locations.delete(id);
  }

  /**
   * The plays themselves stay, with null as their location; plays at other locations are not
   * touched.
   */
  deleteLocationFromPlays(id: number): Promise<number> {
    return this.#plays.setAll({ locationId: null }, 'WHERE locationId = ?', [id]);
  }
}
