/*
 * Checks that lent games and custom fields are joined with the games they name by id. The log
 * holds a hidden game, which must still be found, and refers to a game 9 that does not exist.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateCustomFields } from '#/lists/custom_fields';
import { updateLents } from '#/lists/lents';
import { testBackup } from '#/services/backup/test_backup';

test('lists who has which game, and for which games a field is', async () => {
  const app = await testApp();
  const field = { fieldType: 0, entity: 0, position: 0, icon: '' };
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }, { name: 'Lighthouse', visible: 0 }],
      lents: [
        { gameId: 1, name: 'Adam', date: '2024-03-05' },
        { gameId: 9, name: 'Mia', date: '2024-03-01' },
        { gameId: 2, name: 'Zoe', date: '2023-12-24' },
        { gameId: 1, name: 'Mia', date: '2024-01-01' },
      ],
      customFields: [
        { ...field, name: 'Sleeved', selectedGames: '2,9,1' },
        { ...field, name: 'Shelf' },
      ],
    }),
  );
  await updateLents(app);
  await updateCustomFields(app);
  const { lents, customFields } = app.store.getState();
  // The rows were stored in another order and come back by date, from December to March. The entry
  // for game 9 is dropped.
  expect(lents.lents?.map(({ name, game }) => [name, game.name])).toEqual([
    ['Zoe', 'Lighthouse'],
    ['Mia', 'Harbour'],
    ['Adam', 'Harbour'],
  ]);
  // The games keep the order of '2,9,1' without the 9. A field that names no games gets an empty
  // list.
  expect(
    customFields.customFields?.map(({ name, selectedGames }) => [
      name,
      ...selectedGames.map(game => game.name),
    ]),
  ).toEqual([['Sleeved', 'Lighthouse', 'Harbour'], ['Shelf']]);
});
