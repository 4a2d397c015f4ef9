/*
 * Adds the designers, artists and publishers of the given games to the database, one kind after
 * the other, through the handle that the caller passes in. Those already stored are left as they
 * are.
 */
import type { BoardGame, BoardGameObject } from '#/models/bgg_board_game/board_game';
import type { ObjectType } from '#/models/enumerations';
import { ObjectRepository } from '#/models/repository/object_repository';
import type { RepositoryService } from '#/services/repositories/repository_service';

/** Notes who made the games. */
export async function addCredits(
  tx: RepositoryService,
  games: readonly BoardGame[],
): Promise<void> {
  await addObjects(
    tx,
    'DESIGNER',
    games.flatMap(({ designers }) => designers),
  );
  await addObjects(
    tx,
    'ARTIST',
    games.flatMap(({ artists }) => artists),
  );
  await addObjects(
    tx,
    'PUBLISHER',
    games.flatMap(({ publishers }) => publishers),
  );
}

async function addObjects(
  { objectsService }: RepositoryService,
  type: ObjectType,
  objects: readonly BoardGameObject[],
): Promise<void> {
  // Someone who worked on several games is kept once: ids 5, 5 and 8 leave 5 and 8, with the last
  // entry for 5.
  const byId = new Map(objects.map(object => [object.objectId, object]));
  const unknown = await objectsService.getObjectIdsNotInDatabase(type, [...byId.keys()]);
  await objectsService.addObjects(
    unknown.flatMap(id => {
      // Map.get may return undefined as far as the compiler knows; the empty list drops such an
      // id.
      const object = byId.get(id);
      return object ? [ObjectRepository.fromBoardGameObject(object, type)] : [];
    }),
  );
}
