/*
 * Stores three pictures in an in-memory database, two of which share the object id 7 but differ in
 * type, and checks that the queries for plays tell them apart.
 */
import { expect, test, vi } from 'vitest';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryImagesService } from '#/services/repositories/repository_images_service';

test('the photos of plays, and nothing else that has the same id', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  const images = new RepositoryImagesService();
  const add = (objectId: number, imageType: string) =>
    images.addImage({
      id: null,
      objectId,
      imageType,
      image: `${objectId}.jpg`,
      date: '2024-03-07',
    });
  const first = await add(7, 'play');
  await add(7, 'player');
  const other = await add(8, 'play');

  const ids = async (playIds: number[]) =>
    (await images.getImagesByPlayIds(playIds)).map(({ id }) => id);
  // The answer follows the row ids, not the order of the ids asked for, and the picture of type
  // player is left out.
  expect(await ids([8, 7])).toEqual([first, other]);
  expect(await ids([])).toEqual([]);
  expect((await images.getImagesByPlay(7)).map(({ id }) => id)).toEqual([first]);
});
