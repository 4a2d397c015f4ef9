import { expect, test } from 'vitest';
import type { CalculateWinner } from '#/models/enumerations';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { testPlayer, testResult } from '#/models/test_records';
import { changeLineup } from './change_lineup';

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
