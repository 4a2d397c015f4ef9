/*
 * Stores objects of several kinds in one table, with the kind as its position in the `ObjectType`
 * list. The same `objectId` may occur under two kinds, so finding or changing one object needs
 * both values. Marking a favourite looks the object up first and then updates or inserts it, while
 * adding and deleting in bulk go straight to the table.
 */
import { ObjectType } from '#/models/enumerations';
import { ObjectRepository } from '#/models/repository/object_repository';
import type { Stored } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** The designers, artists and publishers of the user's games, and which of them are favourites. */
export class RepositoryObjectsService extends DatabaseService {
  readonly #objects = new Table(this, ObjectRepository);

  getObjectBy(type: ObjectType): Promise<Stored<ObjectRepository>[]> {
    // Stored rows hold this position, for instance 2 for PUBLISHER, so reordering `ObjectType`
    // would give them another kind.
    return this.#objects.all('WHERE objectType = ?', [ObjectType.indexOf(type)]);
  }

  getObjectByObjectId(
    type: ObjectType,
    objectId: number,
  ): Promise<Stored<ObjectRepository> | null> {
    return this.#objects.first('WHERE objectId = ? AND objectType = ?', [
      objectId,
      ObjectType.indexOf(type),
    ]);
  }

  /** Gives the number of objects changed, or the id of one that was not known yet. */
  updateFavoriteObject(
    name: string,
    type: ObjectType,
    objectId: number,
    isFavorite: boolean,
  ): Promise<number> {
    const objectType = ObjectType.indexOf(type);
    const favorite = Number(isFavorite);
    // Lookup and write share a transaction, so that two calls for the same unknown object do not
    // both insert it.
    return this.transaction(async tx => {
      const known = await tx.getObjectByObjectId(type, objectId);
      // `name` matters for a new row alone; a known object keeps the name it has.
      return known
        ? tx.#objects.setAll({ favorite }, 'WHERE objectId = ? AND objectType = ?', [
            objectId,
            objectType,
          ])
        : tx.#objects.insert({ id: null, name, objectId, objectType, favorite });
    });
  }

  async getObjectIdsNotInDatabase(
    type: ObjectType,
    objectIds: readonly number[],
  ): Promise<number[]> {
    const known = await this.#objects.all(
      'WHERE objectType = ? AND objectId IN (SELECT value FROM json_each(?))',
      [ObjectType.indexOf(type), objectIds],
    );
    const knownIds = new Set(known.map(object => object.objectId));
    // Filtering the given list keeps its order and repeats: [5, 7, 5] with 7 known gives [5, 5].
    return objectIds.filter(id => !knownIds.has(id));
  }

  /** If one cannot be stored, the others still are. */
  addObjects(objects: readonly ObjectRepository[]): Promise<void> {
    return this.#objects.insertAll(objects, { skipFailing: true });
  }

  async getCountObjects(): Promise<number> {
    return (await this.database.number('SELECT count(*) FROM Object')) ?? 0;
  }

  deleteAllObjects(): Promise<number> {
    return this.#objects.deleteAll();
  }
}
