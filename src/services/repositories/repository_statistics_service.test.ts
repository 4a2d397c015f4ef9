/*
 * Checks the statistics queries for periods, locations, players and automas. Each test starts with
 * an empty database in memory, restores a whole log through the backup service and compares what
 * the queries give with what is expected. The first part works the answers out again in plain code
 * from a large demo log; the later ones use a few plays whose results can be followed by eye.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { testBackup } from '#/services/backup/test_backup';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { createDemoLog } from '#/services/demo/demo_log';
import { RepositoryService } from '#/services/repositories/repository_service';

const { backupService, statisticsService: statistics } = new RepositoryService();

beforeEach(() => useMemoryDatabase());

/** Neither the rows nor the players of a play come in a certain order. */
const sorted = (ids: readonly number[]) => [...ids].sort((a, b) => a - b);
/**
 * Rows of plays have no playerId, so sorting takes 0 for it.
 */
type Row = Readonly<{ id: number | null; playerId?: number; playerIds: readonly number[] }>;
const inOrder = <R extends Row>(rows: readonly R[]) =>
  rows
    .map(row => ({ ...row, playerIds: sorted(row.playerIds) }))
    .sort((a, b) => Number(a.id) - Number(b.id) || (a.playerId ?? 0) - (b.playerId ?? 0));

describe('on a log of two years', () => {
  // Made while tests are collected, not in a hook, because the table of cases below already needs
  // the automa's id.
  const log = createDemoLog({ games: 40, plays: 600, lastDay: '2024-06-30' });
  const automaId = log.players.find(({ isAutoma }) => isAutoma === 1)?.id;
  const seatsOf = (playId: number) =>
    sorted(log.playersPlays.filter(r => r.playId === playId).map(({ playerId }) => playerId));

  // Runs after the outer hook, so the log goes into the new database.
  beforeEach(() => backupService.restoreBackup(log));

  test.each([
    [1, '2023-11-10 00:00:00', '2024-01-20 00:00:00'],
    [1, '2024-02-01', '2024-02-29'],
    [11, '2023-01-01 17:30:00', '2024-06-30 12:00:00'],
    [automaId ?? 0, '2022-01-01', '2024-06-30'],
  ])('player %i from %s to %s, counted by hand', async (playerId, start, end) => {
    const expected = log.plays.flatMap(play => {
      // Only days are compared, and as text: a start of 2023-01-01 17:30:00 still lets in a play
      // from that morning.
      const day = play.playDate.slice(0, 10);
      const isInPeriod = start.slice(0, 10) <= day && day <= end.slice(0, 10);
      const seats = seatsOf(play.id);
      if (!seats.includes(playerId) || !isInPeriod) return [];
      // A player with several seats has won if any of them has, which matches max(winner) in the
      // query.
      const hasWon = log.playersPlays.some(
        result => result.playId === play.id && result.playerId === playerId && result.winner,
      );
      // Seats keep repeated ids, so an anonymous player counts once a seat; only the automa is
      // left out.
      const people = seats.filter(id => id !== automaId);
      const { id, playDate, quantity, noInStats } = play;
      // The double brackets are needed, as flatMap takes one level away.
      return [[id, playDate, quantity, noInStats, Number(hasWon), seats, people.length]];
    });
    // Without this, two empty lists would pass as equal.
    expect(expected.length).toBeGreaterThan(9);
    // Makes sure that dates without a time are among those compared.
    expect(expected.some(([, date]) => String(date).length === 10)).toBe(true);

    const rows = await statistics.getInfoPlaysPlayer(playerId, { start, end });
    // The rows are sorted by id, so the plays of the log must be in that order too.
    expect(
      inOrder(rows).map(row => [
        row.id,
        row.playDate,
        row.quantity,
        row.noInStats,
        row.winner,
        row.playerIds,
        row.countPlayers,
      ]),
    ).toEqual(expected);
  });
});

const playDates = [
  '2024-03-01',
  '2024-03-01 09:00:00',
  '2024-03-05 18:00:00',
  '2024-03-07',
  '2024-03-07 21:00:00',
  '2024-03-08',
];

// An end at midnight is stretched to the day's last second and takes in 21:00, while 20:59:59
// leaves it out. The bare 2024-03-07 sorts before any time of that day, so it is in both. Without
// a start, the end is ignored.
test.each([
  ['chosen days count whole', '2024-03-01 00:00:00', '2024-03-07 00:00:00', [0, 1, 2, 3, 4]],
  ['moments count to the second', '2024-03-01 09:00:00', '2024-03-07 20:59:59', [1, 2, 3]],
  ['without an end', '2024-03-07', null, [3, 4, 5]],
  ['without a start', null, '2024-03-05', [0, 1, 2, 3, 4, 5]],
])('a period of plays: %s', async (_, start, end, expected) => {
  await backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Quillmoor' }],
      plays: playDates.map(playDate => ({ playDate, gameId: 1 })),
    }),
  );
  const rows = await statistics.getInfoGenericRepository({ start, end });
  expect(rows.map(({ playDate }) => playDate)).toEqual(expected.map(i => playDates[i]));
});

test('a play knows its table, and is found by any of its players', async () => {
  const play = { playDate: '2024-03-07', gameId: 1 };
  await backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Quillmoor', bggId: 30 }],
      players: [{ name: '', isAutoma: 1 }],
      plays: [
        { ...play, locationId: 2 },
        { ...play, noInStats: 1 },
        { ...play, locationId: 2, quantity: 3 },
        { ...play, gameId: 99 },
      ],
      playersPlays: [
        { playId: 1, playerId: 4, winner: 1 },
        { playId: 1, playerId: 7, winner: 1 },
        { playId: 1, playerId: 1, score: 30 },
        { playId: 1, playerId: 1, score: 40, winner: 1 },
        { playId: 2, playerId: 4, winner: 0 },
        { playId: 2, playerId: 9 },
        { playId: 4, playerId: 4 },
      ],
    }),
  );
  // Play 4 is gone, since there is no game 99. Here the automa's two seats count, giving 4, and a
  // play without results has null, not 0.
  const all = inOrder(await statistics.getInfoGenericRepository());
  expect(all).toMatchObject([
    { id: 1, bggId: 30, playerIds: [1, 1, 4, 7], countPlayers: 4, hasWinner: true },
    { id: 2, playerIds: [4, 9], countPlayers: 2, hasWinner: false },
    { id: 3, playerIds: [], countPlayers: null, hasWinner: false, quantity: 3 },
  ]);
  // Of the four seats in play 1, two are the automa's, which leaves 2.
  expect(inOrder(await statistics.getInfoPlaysPlayer(4))).toMatchObject([
    { id: 1, playerIds: [1, 1, 4, 7], countPlayers: 2 },
    { id: 2, playerIds: [4, 9], countPlayers: 2 },
  ]);
  // Two seats, scores 30 and 40, become one row with the better.
  expect(inOrder(await statistics.getInfoPlaysPlayer(1))).toMatchObject([
    { id: 1, playerIds: [1, 1, 4, 7], countPlayers: 2, winner: 1, score: 40 },
  ]);
  const ids = async (rows: Promise<readonly { id: number | null }[]>) =>
    (await rows).map(({ id }) => id);
  // Play 2 has only one of the two players, and both are required.
  expect(await ids(statistics.getInfoGenericRepositoryByPlayers([7, 4]))).toEqual([1]);
  expect(await ids(statistics.getInfoGenericRepositoryByPlayers([4]))).toEqual([1, 2]);
  // Both have played, but never in the same play.
  expect(await ids(statistics.getInfoGenericRepositoryByPlayers([7, 9]))).toEqual([]);
  expect(await ids(statistics.getInfoGenericRepository({ locationId: 2 }))).toEqual([1, 3]);
});
