/*
 * Compares two ways of getting the same games: straight from the database, and from the list that
 * readCollection keeps in memory.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { readCollection, readGamesByIds } from '#/modules/collection';
import { testBackup } from '#/services/backup/test_backup';

test('games are the same whether the collection is known or not, and never those of before a change', async () => {
  const app = await testApp();
  const { backupService, gamesService } = app.repository;
  const games = [
    { id: 1, name: 'Lighthouse', visible: 1 },
    { id: 2, name: 'Harbour', visible: 0 },
    { id: 3, name: 'Attic', visible: 1 },
  ];
  await backupService.restoreBackup(testBackup({ games }));
  // The ids are unsorted and 2 comes twice, so the result also shows ordering by id and one entry
  // per game. Harbour is hidden and still expected.
  const names = async () => (await readGamesByIds(app, [2, 1, 2])).map(({ name }) => name);

  expect(await names()).toEqual(['Lighthouse', 'Harbour']);
  await readCollection(app);
  expect(await names()).toEqual(['Lighthouse', 'Harbour']);
  await gamesService.updateGameName(2, 'Old harbour');
  expect(await names()).toEqual(['Lighthouse', 'Old harbour']);
});
