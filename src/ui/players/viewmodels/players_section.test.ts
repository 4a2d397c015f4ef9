import { expect, test } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import { testBackup } from '#/services/test_backup';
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
  const names = () =>
    PlayersContainerViewModel.select(app.store.getState()).filteredPlayers.map(({ name }) => name);
  const section = PlayersContainerViewModel.operations(app);
  await readAll(app, PlayersContainerViewModel);
  section.filter('AN');
  expect(names()).toEqual(['Anna', 'Juan']);
  section.toggleOrder('AN');
  expect(names()).toEqual(['Juan', 'Anna']);

  const { findEmptyPlayers, deletePlayers } = PlayersActionsViewModel.operations(app);
  const ids = await findEmptyPlayers();
  await deletePlayers(ids);
  await readAll(app, PlayersContainerViewModel);
  expect(ids).toHaveLength(2);
  expect(names()).toEqual(['Juan']);
  expect(await app.repository.playersService.getAllPlayers()).toHaveLength(2);
});
