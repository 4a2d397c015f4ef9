/*
 * Restores a backup with two loans into a test app, then follows the list through reading,
 * searching and giving a game back.
 */
import { expect, test } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import { GameRepository } from '#/models/repository/game_repository';
import { testBackup } from '#/services/backup/test_backup';
import { findLents, LentsContainerViewModel } from './lents_container_view_model';

test('a game that is back leaves the list and stays in the collection', async () => {
  const app = await testApp();
  const game = (id: number, name: string) => ({ ...GameRepository.empty(), id, name, visible: 1 });
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [game(1, 'Café International'), game(2, 'Chess')],
      lents: [
        { id: 1, gameId: 2, name: 'Ben', date: '2024-03-08 10:00:00' },
        { id: 2, gameId: 1, name: 'Ana', date: '2024-03-07 10:00:00' },
      ],
    }),
  );
  const { deleteLent } = LentsContainerViewModel.operations(app);
  const shown = () => LentsContainerViewModel.select(app.store.getState()).lents ?? [];
  const names = (text: string) => findLents(shown(), text).map(({ name }) => name);
  await readAll(app, LentsContainerViewModel);
  // Ben comes first in the backup, so this order is made by reading, not by insertion.
  expect(names('')).toEqual(['Ana', 'Ben']);
  // Case, accent and the trailing space make no difference: this text still finds Café
  // International.
  expect(names('CAFE ')).toEqual(['Ana']);

  const [back] = shown();
  if (back) await deleteLent(back);
  // deleteLent itself dispatches nothing, so the list is read again before the store is checked.
  await readAll(app, LentsContainerViewModel);
  expect(names('')).toEqual(['Ben']);
  expect(await app.repository.gamesService.getGames()).toHaveLength(2);
});
