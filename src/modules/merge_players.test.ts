import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { PlayerState } from '#/models/player_state';
import { importPlayers } from '#/modules/jobs/import_players';
import { mergePlayers } from '#/modules/merge_players';
import { testBackup } from '#/services/backup/test_backup';

test('whom BGG still lists under several names is one person here', async () => {
  const app = await testApp();
  const { backupService, playersService } = app.repository;
  await backupService.restoreBackup(
    testBackup({
      players: [
        { name: 'Zoe', bggUsername: 'zoe' },
        { name: 'Zoë', bggUsername: 'zoe_old' },
        { name: 'Z.', bggUsername: null },
      ],
    }),
  );
  const rows = await playersService.getPlayersByIds([1, 2, 3]);
  const [first, second, third] = rows
    .sort((a, b) => a.id - b.id)
    .map(PlayerState.fromRepository) as [PlayerState, PlayerState, PlayerState];
  await mergePlayers(app, second, third);
  await mergePlayers(app, first, second);

  const players = [
    { name: 'Zoe', username: 'zoe' },
    { name: 'Somebody', username: 'zoe_old' },
    { name: 'Z.', username: '' },
  ] as unknown as PlayRef['players'];
  const find = await importPlayers(app, [{ players } as PlayRef]);
  expect(players.map(player => find(player).id)).toEqual([1, 1, 1]);
  expect(await playersService.getPlayers()).toHaveLength(1);
});
