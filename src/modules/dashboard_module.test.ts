/*
 * Restores a small backup into a fresh app and checks which two players getCollection compares,
 * then what it counts for them. The cases for the choice differ in the people restored and in the
 * wished ids, while games and plays stay the same.
 */
import { beforeEach, expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import type { Values } from '#/models/repository/record';
import { DashboardModule } from '#/modules/dashboard_module';
import { testBackup } from '#/services/backup/test_backup';

let app: Awaited<ReturnType<typeof testApp>>;

/**
 * The first two rows alone are the case with one person: nobody is compared there, so the automa
 * must not count as a player.
 */
const players: readonly Values[] = [
  { id: 1, name: '', isAutoma: 1 },
  { id: 2, name: 'Adam' },
  { id: 3, name: 'Mia', me: 1 },
  { id: 4, name: 'Zoe' },
];
const restore = (people: readonly Values[]) =>
  app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ id: 1, name: 'Harbour' }],
      players: people,
      plays: [
        { id: 1, gameId: 1, playDate: '2024-03-01', quantity: 2 },
        { id: 2, gameId: 1, playDate: '2024-03-02' },
      ],
      playersPlays: [
        { playId: 1, playerId: 3, winner: 1 },
        { playId: 2, playerId: 3, winner: 0 },
        { playId: 2, playerId: 2, winner: 1 },
      ],
    }),
  );

beforeEach(async () => {
  app = await testApp();
});

// Id 9 belongs to nobody, so both wishes fall through to the same choice as no wish at all.
test.each([
  ['the owner with somebody else', players, null, null, ['Mia', 'Adam']],
  ['the chosen ones', players, 4, 3, ['Zoe', 'Mia']],
  ['others when a chosen one is gone', players, 9, 9, ['Mia', 'Adam']],
  [
    'two others when nobody owns the device',
    players.map(each => ({ ...each, me: 0 })),
    null,
    null,
    ['Mia', 'Adam'],
  ],
  ['nobody while there is one person', players.slice(0, 2), null, null, [undefined, undefined]],
])('compares %s', async (_, people, main, secondary, expected) => {
  await restore(people);
  const collection = await DashboardModule.getCollection(app, main, secondary, true);
  expect([collection.mainPlayer?.name, collection.secondaryPlayer?.name]).toEqual(expected);
});

test('counts plays and wins of both', async () => {
  await restore(players);
  // A play counts by its quantity: play 1 stands for two and play 2 for one, 3 in all. Mia took
  // part in both and won only play 1, which gives 3 plays and 2 wins; Adam has 1 and 1.
  expect(await DashboardModule.getCollection(app, null, null, true)).toMatchObject({
    countPlays: 3,
    countMainPlayerPlays: 3,
    countMainPlayerWinPlays: 2,
    countSecondaryPlayerPlays: 1,
    countSecondaryPlayerWinPlays: 1,
  });
});
