/*
 * Fills one app with four plays around March 2024 and compares the totals of PlayersModule, for
 * one player and for everybody, with sums worked out by hand. The plays differ in quantity, place
 * and whether they count in the statistics, so each filter changes the numbers visibly.
 */
import { beforeAll, expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { testPlayer } from '#/models/test_records';
import { PlayersModule } from '#/modules/players_module';
import { testBackup } from '#/services/backup/test_backup';

let app: Awaited<ReturnType<typeof testApp>>;

// The tests share this app because they only read from it.
beforeAll(async () => {
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour', minPlayTime: 10 },
        { id: 2, name: 'Attic', minPlayTime: 90 },
        { id: 3, name: 'Lighthouse' },
      ],
      players: [{ name: 'Zoe' }, { name: 'Adam' }],
      plays: [
        { id: 1, gameId: 1, playDate: '2024-03-01', quantity: 2, locationId: 7 },
        { id: 2, gameId: 2, playDate: '2024-03-05 20:00:00', locationId: 7 },
        { id: 3, gameId: 1, playDate: '2024-03-31 23:00:00', noInStats: 1, locationId: 8 },
        { id: 4, gameId: 3, playDate: '2024-04-01 00:10:00' },
      ],
      playersPlays: [
        { playId: 1, playerId: 1, winner: 1 },
        { playId: 1, playerId: 2 },
        { playId: 2, playerId: 2, winner: 1 },
        { playId: 3, playerId: 1 },
        { playId: 4, playerId: 1 },
      ],
    }),
  );
});

/**
 * Play 4, ten minutes into April, falls outside. Play 1 has a date without a time and must still
 * be inside, although as plain text it sorts before the start.
 */
const march = ['2024-03-01 00:00:00', '2024-03-31 23:59:59'] as const;

test('sums up what a player did in a period, with or without what does not count', async () => {
  const infoOf = (isForStats: boolean) =>
    PlayersModule.getPlayerInfoExpanded(app, testPlayer(1), march, { isForStats });
  // Play 1 counts twice and was won, play 3 counts once: 3 plays, 2 of them wins.
  expect(await infoOf(false)).toMatchObject({
    infoPlayer: { player: { id: 1 }, playsCount: 3, playsWin: 2 },
    infoGames: [{ game: { name: 'Harbour' }, playsCount: 3 }],
    hIndex: 1,
    locationIds: [7, 8],
    leftOut: 0,
  });
  // Play 3 is kept out of the statistics, so its place 8 disappears too and 3 - 2 = 1 is left out.
  expect(await infoOf(true)).toMatchObject({
    infoPlayer: { playsCount: 2 },
    locationIds: [7],
    leftOut: 1,
  });
});

test('sums up the plays of everybody, each one once', async () => {
  const infoOf = (options: Parameters<typeof PlayersModule.getAllPlayerInfoExpanded>[2]) =>
    PlayersModule.getAllPlayerInfoExpanded(app, march, options);
  // Play 1 had two players but adds only its quantity of 2, and play 2 adds 1. Harbour takes 2 ×
  // 10 minutes. Without a player there are no wins to count, although both plays had a winner.
  expect(await infoOf({ isForStats: true })).toMatchObject({
    infoPlayer: { player: null, playsCount: 3, playsWin: 0 },
    infoGames: [
      { game: { name: 'Harbour' }, playsCount: 2, timePlayed: 20 },
      { game: { name: 'Attic' }, playsCount: 1, timePlayed: 90 },
    ],
    hIndex: 1,
    locationIds: [7],
    leftOut: 1,
  });
  // Without `isForStats` play 3 counts as well: 2 + 1 + 1 = 4. It is also the only play at place
  // 8.
  expect(await infoOf({})).toMatchObject({ infoPlayer: { playsCount: 4 }, leftOut: 0 });
  expect(await infoOf({ locationId: 8 })).toMatchObject({ infoPlayer: { playsCount: 1 } });
});
