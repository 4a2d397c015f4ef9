/*
 * Runs both view models of the players section against a restored backup: search and order first,
 * then the clearing out of unused players.
 */
import { expect, test } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import { findByName } from '#/extensions/find_by_name';
import { testBackup } from '#/services/backup/test_backup';
import { playerOrders } from '#/ui/widgets/players/viewmodels/player_orders';
import { PlayersActionsViewModel } from './players_actions_view_model';
import { PlayersContainerViewModel } from './players_container_view_model';

test('players are found by a part of their name, in the chosen order, and cleared out when they never played', async () => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Harbour' }],
      players: [{ name: 'Anna' }, { name: 'Ben' }, { name: 'Juan' }, { name: '', isAnonymous: 1 }],
      plays: [{ gameId: 1, playDate: '2024-03-01' }],
      playersPlays: [{ playId: 1, playerId: 3 }],
    }),
  );
  // Sorts and searches as PlayersContainer does. 'AN' finds Anna and Juan whatever the case of the
  // letters, but not Ben.
  const names = () => {
    const { players, playersSort } = PlayersContainerViewModel.select(app.store.getState());
    return findByName((players ?? []).toSorted(playerOrders[playersSort]), 'AN').map(
      ({ name }) => name,
    );
  };
  const section = PlayersContainerViewModel.operations(app);
  await readAll(app, PlayersContainerViewModel);
  expect(names()).toEqual(['Anna', 'Juan']);
  // By plays, Juan with his one play comes before Anna, who has none.
  section.toggleOrder();
  expect(names()).toEqual(['Juan', 'Anna']);

  const { findEmptyPlayers, deletePlayers } = PlayersActionsViewModel.operations(app);
  const ids = await findEmptyPlayers();
  await deletePlayers(ids);
  // Deleting changes only the repository, so the players have to be read again before names() can
  // tell.
  await readAll(app, PlayersContainerViewModel);
  // Anna and Ben are the two. The anonymous player has no play either but is not among them, so he
  // and Juan remain.
  expect(ids).toHaveLength(2);
  expect(names()).toEqual(['Juan']);
  expect(await app.repository.playersService.getAllPlayers()).toHaveLength(2);
});
