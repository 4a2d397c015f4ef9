/*
 * Creates places one after another in one test app and checks that createLocation hands back the
 * stored row when a name is taken.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { createLocation } from '#/modules/locations';

test('a place whose name is there already is not created a second time', async () => {
  const app = await testApp();
  const create = (name: string) =>
    createLocation(app, { id: null, name, color: null, countPlays: null });
  const cabin = await create('Summer cabin');
  // Both names shorten to "summer cabin", so the first row comes back with its own spelling.
  expect(await create(' summer Cabin')).toMatchObject({ id: cabin.id, name: 'Summer cabin' });
  expect((await create('Winter cabin')).id).not.toBe(cabin.id);
  expect(await app.repository.locationsService.getLocations()).toHaveLength(2);
});
