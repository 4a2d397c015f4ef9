/*
 * Checks how logged plays and the results of their players are stored, changed and read back,
 * against a database in memory. One service serves all tests, and the two helpers fill its tables
 * through the same insert methods that the app has. The first row a test adds to a table has id 1,
 * so the tests name rows by the order of adding.
 */
import { beforeEach, expect, test } from 'vitest';
import { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryCountsService } from '#/services/repositories/repository_counts_service';
import { RepositoryPlaysService } from '#/services/repositories/repository_plays_service';

const plays = new RepositoryPlaysService();

const addPlays = async (...rows: readonly Partial<PlaysRepository>[]) => {
  // One insert after another, so that ids follow the order of the arguments.
  for (const row of rows) {
    await plays.addPlay(
      PlaysRepository.fromMap({ playDate: '2024-03-07 18:00:00', gameId: 1, ...row }),
    );
  }
};
const addResults = async (...rows: readonly Partial<PlayersPlaysRepository>[]) => {
  for (const row of rows) {
    await plays.addPlayerPlay(PlayersPlaysRepository.fromMap({ playId: 1, playerId: 1, ...row }));
  }
};

beforeEach(() => useMemoryDatabase());

test('a day has the plays from its first to its last second, and those without a time', async () => {
  const dates = [
    '2024-02-28 23:59:59',
    '2024-02-29',
    '2024-02-29 00:00:00',
    '2024-02-29 23:59:59',
    '2024-03-01',
    '2024-03-01 00:00:00',
  ];
  // Dates are compared as text, where a bare day sorts before its own midnight: newest first, the
  // leap day gives 23:59:59, 00:00:00, then the bare day.
  await addPlays(...dates.map(playDate => ({ playDate, quantity: 2 })));
  const datesOf = (list: readonly PlaysRepository[]) => list.map(({ playDate }) => playDate);

  const leapDay = [dates[3], dates[2], dates[1]];
  expect(datesOf(await plays.getPlays('2024-02-29'))).toEqual(leapDay);
  expect(datesOf(await plays.getPlays('2024-02-29 14:00:00'))).toEqual(leapDay);
  // The times in the bounds are dropped: from 20:00 still takes in that day's midnight, and all
  // but the first of the six dates come back.
  const untilMarch = ['2024-02-29 20:00:00', '2024-03-01 00:00:00'] as const;
  expect(datesOf(await plays.getPlaysByInterval(...untilMarch))).toEqual(dates.slice(1).reverse());
  expect(datesOf(await plays.getLastPlays({ limit: 1 }))).toEqual([dates[5]]);
  expect(await plays.getLastPlays()).toHaveLength(6);
});

test('a slip of the finger stands for no more plays than can be added up', async () => {
  await addPlays({ quantity: 1e20 }, {}, { quantity: 3 });
  // One outsize quantity comes in by insert, the other by update. The total less 3 leaves
  // 1,000,000,000 for each.
  await plays.updatePlayQuantity(2, Number.MAX_SAFE_INTEGER);
  expect(await new RepositoryCountsService().getPlays()).toBe(2_000_000_003);
});

test('plays can be kept out of statistics, one or several', async () => {
  await addPlays({ noInStats: 1 }, { noInStats: null }, {}, {});
  // Play 4 is set to 1 here and back to 0 next; play 2 is in neither call and keeps its null.
  await plays.updateListPlayNoInStats([3, 4], true);
  await plays.updatePlayNoInStats(4, false);
  expect((await plays.getAllPlays()).map(({ id, noInStats }) => [id, noInStats])).toEqual([
    [4, 0],
    [3, 1],
    [2, null],
    [1, 1],
  ]);
});

test('an edited result keeps its play, its player and its team', async () => {
  await addResults({ playId: 7, playerId: 3, team: 2, score: 10, winner: 1 });
  // A null score is written as a value, while the other playId, playerId and team are ignored, so
  // the row is still found under play 7.
  const edited = { id: 1, playId: 8, playerId: 4, team: null, score: null, winner: 0 };
  await plays.updatePlayerPlayData(PlayersPlaysRepository.fromMap({ ...edited, seatOrder: 5 }));
  expect((await plays.getPlayerByPlayId(7))[0]).toMatchObject({
    playerId: 3,
    team: 2,
    score: null,
    winner: 0,
    seatOrder: 5,
  });
});

test('players sit in their order, whoever has no seat first', async () => {
  // SQLite sorts null before numbers, so result 4 leads, then seats 1, 2 and 3, which are ids 1, 3
  // and 2. Result 5 belongs to another play.
  await addResults({ seatOrder: 1 }, { seatOrder: 3 }, { seatOrder: 2 }, {}, { playId: 2 });
  expect((await plays.getPlayerByPlayId(1)).map(({ id }) => id)).toEqual([4, 1, 3, 2]);
});

test('a play keeps each tag once', async () => {
  await addPlays({});
  await plays.updatePlayTags(1, ['rematch', 'with kids', 'rematch']);
  expect((await plays.getPlayById(1))?.tags).toBe('rematch,with kids');
});
