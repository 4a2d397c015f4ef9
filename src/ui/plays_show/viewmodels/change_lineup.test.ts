import { expect, test } from 'vitest';
import type { CalculateWinner } from '#/models/enumerations';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { testGame, testPlayer, testResult } from '#/models/test_records';
import { changeLineup, findSwap, getChangedScores } from './change_lineup';

type Seat = readonly [id: number, team: number | null];
type Result = readonly [...Seat, score: number | null, winner: boolean];

const lineupOf = (seats: readonly Seat[]) => ({
  useTeams: seats.some(([, team]) => team !== null),
  players: seats.map(([id]) => testPlayer(id)),
  teams: [1, 2].map(team => ({
    team,
    players: seats.filter(seat => seat[1] === team).map(([id]) => testPlayer(id)),
    winner: null,
    score: null,
  })),
});
const rowsOf = (results: readonly Result[]): PlayersPlaysState[] =>
  results.map(([id, team, score, winner]) => testResult(id, { team, score, winner }));

const [ANA, BO, CARL, DORA, EVE] = [1, 2, 3, 4, 5];

const singles: readonly Result[] = [
  [CARL, null, 30, false],
  [ANA, null, 50, true],
  [BO, null, 40, false],
];

test.each<[string, readonly Result[], readonly Seat[], readonly Result[], CalculateWinner?]>([
  [
    'who come together have the result of their best',
    singles,
    [
      [CARL, 1],
      [ANA, 1],
      [BO, 2],
    ],
    [
      [CARL, 1, 50, true],
      [ANA, 1, 50, true],
      [BO, 2, 40, false],
    ],
  ],
  [
    'where few points are good, the best has the fewest',
    [
      [ANA, null, null, false],
      [BO, null, 40, false],
      [CARL, null, 30, false],
    ],
    [
      [ANA, 1],
      [BO, 1],
      [CARL, 1],
    ],
    [
      [ANA, 1, 30, false],
      [BO, 1, 30, false],
      [CARL, 1, 30, false],
    ],
    'LOWER_SCORES',
  ],
  [
    'who comes anew has the result of those who stayed, not of who has changed sides',
    [
      [ANA, 2, 70, false],
      [CARL, 2, 70, false],
      [DORA, 1, 60, true],
    ],
    [
      [CARL, 1],
      [DORA, 1],
      [EVE, 1],
      [ANA, 2],
    ],
    [
      [CARL, 1, 60, true],
      [DORA, 1, 60, true],
      [EVE, 1, 60, true],
      [ANA, 2, 70, false],
    ],
  ],
  [
    'without teams everybody has an own result',
    singles,
    [
      [ANA, null],
      [BO, null],
      [DORA, null],
    ],
    [
      [ANA, null, 50, true],
      [BO, null, 40, false],
      [DORA, null, null, false],
    ],
  ],
])('%s', (_, before, seats, after, calculateWinner) => {
  const results = changeLineup(rowsOf(before), lineupOf(seats), calculateWinner);
  expect(
    results.map(({ player, team, score, winner }) => [player.id, team, score, winner ?? false]),
  ).toEqual(after);
});

test.each<[string, readonly Seat[], readonly (readonly [number, number, number | null])[]]>([
  [
    'teams of one keep all of them',
    [
      [ANA, 1],
      [BO, 2],
      [CARL, 3],
    ],
    [],
  ],
  [
    'whoever joins a better one loses the own',
    [
      [ANA, 1],
      [BO, 1],
      [CARL, 2],
    ],
    [[BO, 40, 50]],
  ],
  [
    'who was taken out is not asked for',
    [
      [ANA, null],
      [CARL, null],
    ],
    [],
  ],
])('scores that would be lost: %s', (_, seats, changed) => {
  const play = { players: rowsOf(singles), game: testGame(1) };
  const scores = getChangedScores(play, lineupOf(seats));
  expect(scores.map(({ player, before, after }) => [player.id, before, after])).toEqual(changed);
});

test('a replacement for a wrongly chosen player is recognised', () => {
  const swap = (seats: readonly Seat[]) => {
    const found = findSwap(rowsOf(singles), lineupOf(seats));
    return found && [found.result.player.id, found.player.id];
  };
  const sit = (...ids: number[]) => ids.map((id): Seat => [id, null]);
  expect(swap(sit(DORA, BO, CARL))).toEqual([ANA, DORA]);
  expect(swap(sit(BO, CARL))).toBeNull();
  expect(swap(sit(DORA, EVE, CARL))).toBeNull();
});

test('with the only winner gone, it is open who has won', () => {
  const rows = changeLineup(rowsOf(singles), lineupOf([BO, CARL].map(id => [id, null])));
  expect(rows.map(({ winner }) => winner)).toEqual([null, null]);
});

test('a team’s points are given to a player only after a question', () => {
  const players = [testResult(ANA, { score: 12 }), testResult(BO)];
  const changed = getChangedScores(
    { players, game: testGame(1) },
    lineupOf([ANA, BO].map(id => [id, 1])),
  );
  expect(changed).toMatchObject([{ player: { id: BO }, before: null, after: 12 }]);
});

test('an automa with points does not leave for the teams unasked', () => {
  const [automa, bo] = [testPlayer(ANA, { isAutoma: true }), testPlayer(BO)];
  const players = [automa, bo].map(player => testResult(player.id, { player, score: 5 }));
  const changed = getChangedScores({ players, game: testGame(1) }, lineupOf([[BO, 1]]));
  expect(changed).toEqual([{ player: automa, before: 5, after: null }]);
});

test('of a team that began, one player does when there are no teams any more', () => {
  const team = [ANA, BO].map(id => testResult(id, { team: 1, startPlayer: true }));
  const rows = changeLineup(team, lineupOf([ANA, BO].map(id => [id, null])));
  expect(rows.map(({ startPlayer }) => startPlayer)).toEqual([true, false]);
});
