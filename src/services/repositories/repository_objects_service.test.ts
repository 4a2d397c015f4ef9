/*
 * Checks how designers, artists and publishers are stored, looked up by kind and id, and rolled
 * back, each time in a new memory database whose rows are numbered from 1.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ObjectRepository } from '#/models/repository/object_repository';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryObjectsService } from '#/services/repositories/repository_objects_service';

let objects: RepositoryObjectsService;

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  objects = new RepositoryObjectsService();
});

const rosenberg = ObjectRepository.fromBoardGameObject({ objectId: 7, name: 'Uwe' }, 'DESIGNER');

test('a favourite is stored once, and the same id of another kind is somebody else', async () => {
  await objects.addObjects([rosenberg]);
  // A known object gives the number of rows changed, here 1, and keeps its stored name "Uwe". The
  // next two calls find no row and give the new ids 2 and 3, even where the object is no
  // favourite.
  expect(await objects.updateFavoriteObject('U. R.', 'DESIGNER', 7, true)).toBe(1);
  expect(await objects.updateFavoriteObject('Lookout', 'PUBLISHER', 7, true)).toBe(2);
  expect(await objects.updateFavoriteObject('Klemens', 'ARTIST', 9, false)).toBe(3);
  expect(await objects.getObjectBy('DESIGNER')).toEqual([{ ...rosenberg, id: 1, favorite: 1 }]);
  expect(await objects.getObjectBy('PUBLISHER')).toEqual([
    { id: 2, name: 'Lookout', objectId: 7, objectType: 2, favorite: 1 },
  ]);
  expect(await objects.getObjectByObjectId('ARTIST', 7)).toBeNull();
  expect(await objects.getObjectBy('ARTIST')).toHaveLength(1);
});

test('tells which objects are new', async () => {
  await objects.addObjects([rosenberg]);
  // The answer keeps order and repeats: without the known 7, both 5s remain.
  expect(await objects.getObjectIdsNotInDatabase('DESIGNER', [5, 7, 5])).toEqual([5, 5]);
  expect(await objects.getObjectIdsNotInDatabase('ARTIST', [5, 7, 5])).toEqual([5, 7, 5]);
  expect(await objects.getObjectIdsNotInDatabase('ARTIST', [])).toEqual([]);
});

test('a failed transaction takes back what its repository did', async () => {
  await objects.addObjects([rosenberg]);
  const failing = objects.transaction(async tx => {
    // Both steps succeed before the error, so the row must come back with its old id and favourite
    // value.
    await tx.deleteAllObjects();
    await tx.updateFavoriteObject('Uwe', 'DESIGNER', 7, true);
    throw new Error('cancelled');
  });
  await expect(failing).rejects.toThrow('cancelled');
  expect(await objects.getObjectBy('DESIGNER')).toEqual([{ ...rosenberg, id: 1 }]);
});
