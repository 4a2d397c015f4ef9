/*
 * Runs merges and renames against a test app filled from a small backup, then checks who is found
 * under the old names and who stays chosen in the store. The link between the two halves is the
 * `formerPlayer` note: mergePlayers and savePlayer write it, and the people from readPeople must
 * honour it when a play from BGG arrives. Two of the tests also send the data through a backup and
 * back, so the notes have to survive that.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { PlayerState } from '#/models/player_state';
import { mergePlayers } from '#/modules/merge_players';
import { savePlayer } from '#/modules/new_player';
import { testBackup } from '#/services/backup/test_backup';
import {
  StatsDashboardUser1PreferencesAction,
  StatsDashboardUser2PreferencesAction,
} from '#/store/preferences';
import { LoadStatPlayersAddPlayerIdsAction } from '#/store/stat_players';
import { readPeople } from '#/sync/people';

// The merges form a chain, 3 into 2 and then 2 into 1. The note on "Z." is written for player 2,
// who is gone after the second merge, so it has to lead on to player 1.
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
  // Sorted by id, so that first, second and third are Zoe, Zoë and Z. whatever order the rows come
  // in.
  const [first, second, third] = rows
    .sort((a, b) => a.id - b.id)
    .map(PlayerState.fromRepository) as [PlayerState, PlayerState, PlayerState];
  await mergePlayers(app, second, third);
  await mergePlayers(app, first, second);

  // One person for each way of being recognised: by the present name, by a former username
  // although the name is unknown, and by a former name without a username.
  const players = [
    { name: 'Zoe', username: 'zoe' },
    { name: 'Somebody', username: 'zoe_old' },
    { name: 'Z.', username: '' },
  ] as unknown as PlayRef['players'];
  const people = await readPeople(app.repository);
  for (const player of players) {
    expect((await people.findOrAdd([player]))(player).id).toBe(1);
  }
  // findOrAdd adds whoever it does not recognise, so a single row shows that all three were
  // recognised.
  expect(await playersService.getPlayers()).toHaveLength(1);
});

test('whoever was chosen for comparisons stays chosen when they are merged into somebody', async () => {
  const app = await testApp();
  const { backupService, playersService } = app.repository;
  const players = ['Ana', 'Bo', 'Zoe', 'Zoë'].map(name => ({ name }));
  await backupService.restoreBackup(testBackup({ players }));
  // The gap skips Bo, who takes no part in the merges.
  const [ana, , zoe, twin] = (await playersService.getPlayers()).map(PlayerState.fromRepository);
  if (!ana || !zoe || !twin) throw new Error('Somebody is missing');
  const { dispatch, getState } = app.store;
  dispatch(StatsDashboardUser1PreferencesAction(ana.id));
  dispatch(StatsDashboardUser2PreferencesAction(twin.id));
  dispatch(LoadStatPlayersAddPlayerIdsAction([twin.id, ana.id, zoe.id]));
  const chosen = () => {
    const { preferences, statPlayers } = getState();
    const { statsDashboardUser1, statsDashboardUser2 } = preferences;
    return [statsDashboardUser1, statsDashboardUser2, statPlayers.idPlayers];
  };

  // The twin becomes Zoe: the second choice changes to her, and the list [twin, Ana, Zoe] would
  // name her twice, so only her first position stays.
  await mergePlayers(app, zoe, twin);
  expect(chosen()).toEqual([ana.id, zoe.id, [zoe.id, ana.id]]);
  // Now both dashboard choices would be Ana. Nobody is compared with themselves, so the second one
  // becomes null, and the list shrinks to Ana alone.
  await mergePlayers(app, ana, zoe);
  expect(chosen()).toEqual([ana.id, null, [ana.id]]);
});

test('a player who was renamed here is recognised in the next play from BGG', async () => {
  const app = await testApp();
  const { backupService, playersService } = app.repository;
  await backupService.restoreBackup(testBackup({ players: [{ name: 'Tomasz' }] }));
  const [row] = await playersService.getPlayers();
  await savePlayer(app, { ...PlayerState.fromRepository(row as never), name: 'Tom' });
  // The former name has to come back with the backup, or "Tomasz" would be added as a second
  // player.
  await backupService.restoreBackup(await backupService.getBackup());
  const players = [{ name: 'Tomasz', username: '' }] as unknown as PlayRef['players'];
  await (await readPeople(app.repository)).findOrAdd(players);
  expect(await playersService.getPlayers()).toMatchObject([{ name: 'Tom' }]);
});

test('somebody new is nobody who was merged before a backup', async () => {
  const app = await testApp();
  const { backupService, playersService } = app.repository;
  await backupService.restoreBackup(testBackup({ players: [{ name: 'Ana' }, { name: 'Ana P.' }] }));
  const rows = await playersService.getPlayersByIds([1, 2]);
  // `map` makes a new array, so sorting it leaves `rows` in the order in which they were read.
  const [ana, other] = rows.map(PlayerState.fromRepository).sort((a, b) => a.id - b.id) as [
    PlayerState,
    PlayerState,
  ];
  await mergePlayers(app, ana, other);
  await backupService.restoreBackup(await backupService.getBackup());
  // The old row only supplies the remaining columns. Ben is added after the restore, when the id
  // of the merged player may be free again; a former name still tied to that id would then lead to
  // Ben.
  const ben = await playersService.addPlayer({ ...rows[1], id: null, name: 'Ben' } as never);

  const players = ['Ana P.', 'Ben'].map(name => ({ name, username: '' }));
  const find = (await readPeople(app.repository)).find(players);
  expect(players.map(player => find(player)?.id)).toEqual([1, ben]);
});
