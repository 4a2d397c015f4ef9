/*
 * Runs the view model against a test application whose repository is filled from a backup. Each
 * test goes through openWith, which restores the rows, runs the model's reads and then hands out
 * functions that look at the store. Operations are called on the model, and their effect is
 * checked in the store or in the repository.
 */
import { expect, test } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import { testBackup } from '#/services/backup/test_backup';
import { playerOrders } from './player_orders';
import { PlayerWithTeamsDialogViewModel } from './player_with_teams_dialog_view_model';

/**
 * The rows must be restored before readAll, since the reads carry them from the repository into
 * the store.
 */
async function openWith(lists: Parameters<typeof testBackup>[0]) {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(testBackup(lists));
  const model = PlayerWithTeamsDialogViewModel.operations(app);
  await readAll(app, PlayerWithTeamsDialogViewModel);
  // A function, not a value, so that each call sees the state after the latest operation.
  const shown = () => PlayerWithTeamsDialogViewModel.select(app.store.getState());
  // The selection keeps the players in name order and only names the chosen sort, so the sort is
  // applied here.
  const names = () =>
    shown()
      .players?.toSorted(playerOrders[shown().playersSort])
      .map(({ name }) => name);
  return { app, model, shown, names };
}

/**
 * Plays refer to these by position, counted from 1: 3 is Juan and 5 the anonymous player.
 */
const players = [
  { name: 'Zoé' },
  { name: 'Ana' },
  { name: 'Juan' },
  { name: 'Pablo' },
  { name: '', isAnonymous: 1 },
];

test('offers people by name or by plays', async () => {
  const { model, names } = await openWith({
    players,
    games: [{ name: 'Harbour' }],
    plays: [
      { gameId: 1, playDate: '2024-03-01 18:00:00' },
      { gameId: 1, playDate: '2024-03-02 18:00:00' },
    ],
    playersPlays: [
      { playId: 1, playerId: 3 },
      { playId: 2, playerId: 3 },
      { playId: 2, playerId: 1 },
    ],
  });
  expect(names()).toEqual(['Ana', 'Juan', 'Pablo', 'Zoé']);
  model.changeSort();
  // Juan has two plays and Zoé one; Ana and Pablo have none and fall back to their names.
  expect(names()).toEqual(['Juan', 'Zoé', 'Ana', 'Pablo']);
});

test('remembers who played last, although the newest play has no players yet', async () => {
  const { shown } = await openWith({
    players,
    games: [{ name: 'Harbour' }],
    plays: [1, 2, 3].map(day => ({ gameId: 1, playDate: `2024-03-0${day} 18:00:00` })),
    playersPlays: [
      { playId: 1, playerId: 4 },
      { playId: 2, playerId: 2 },
      { playId: 2, playerId: 5 },
      { playId: 2, playerId: 5 },
    ],
  });
  // Play 3 has no players, so play 2 counts. Its anonymous player sat there twice and is listed
  // twice.
  expect(shown().lastPlayers.map(({ id }) => id)).toEqual([2, 5, 5]);
});

test('a new player who owns the device takes that mark from the old owner', async () => {
  const { app, model } = await openWith({ players: [{ name: 'Ana', me: 1 }] });
  const ana = (await app.repository.playersService.getPlayerMe()) ?? { id: 0 };
  const bob = await model.createPlayer({
    id: 0,
    name: 'Bob',
    color: 'ff2196f3',
    me: true,
    image: null,
    bggUsername: '',
    isAnonymous: false,
    isAutoma: false,
    countPlays: null,
    winner: null,
  });
  expect(bob.id).not.toBe(ana.id);
  const owners = (await app.repository.playersService.getPlayers()).filter(({ me }) => me === 1);
  // The array must match in length too, so a second owner would fail the test.
  expect(owners).toMatchObject([{ id: bob.id, name: 'Bob' }]);
});
