/*
 * Checks what happens to results when the players or teams of a play change. Small tuples stand
 * for seats and results, and helpers turn them into a lineup and into result rows, so each case
 * reads as a table of before, choice and after. The cases follow the order of the real steps:
 * players who arrived meanwhile are kept, those who leave are given heirs, changed scores are
 * listed, and the lineup is applied. The later tests cover single rules on open winners, automas
 * and the first player.
 */
import { expect, test } from 'vitest';
import type { CalculateWinner } from '#/models/enumerations';
import type { PlayerState } from '#/models/player_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { testGame, testPlayer, testResult } from '#/models/test_records';
import {
  changeLineup,
  findLeaving,
  getChangedScores,
  giveToHeirs,
  keepArrived,
} from './change_lineup';

/**
 * A null team stands for somebody who plays alone.
 */
type Seat = readonly [id: number, team: number | null];
/**
 * For example, `[ANA, 1, 50, true]` is Ana in team 1, who has won with 50 points.
 */
type Result = readonly [...Seat, score: number | null, winner: boolean];

/**
 * One seat with a team is enough to turn teams on. Teams 1 and 2 are built in any case, so without
 * teams both are empty.
 */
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
/**
 * Each row gets its player's id as its own, which matters where two rows have the same player.
 */
const rowsOf = (results: readonly Result[]): PlayersPlaysState[] =>
  results.map(([id, team, score, winner]) => testResult(id, { team, score, winner }));

const [ANA, BO, CARL, DORA, EVE] = [1, 2, 3, 4, 5];

/**
 * Sorted neither by id nor by points, so a mix-up of the order shows. Ana is the only winner, and
 * her 50 points are the most.
 */
const singles: readonly Result[] = [
  [CARL, null, 30, false],
  [ANA, null, 50, true],
  [BO, null, 40, false],
];

// Each case gives the name, the results before, the chosen seats, the expected results and, if
// needed, the rule for winning. In the first, Carl with 30 joins Ana with 50, and both end with 50
// and the victory, while Bo keeps his 40. Under `LOWER_SCORES`, 30 beats 40, and Ana's null does
// not count as the lowest. The expected rows follow the order of the new seats, not of the old
// results.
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
  // The table treats an open winner like a lost game, since null becomes false below. The
  // difference has a test of its own further down.
  const results = changeLineup(rowsOf(before), lineupOf(seats), calculateWinner);
  expect(
    results.map(({ player, team, score, winner }) => [player.id, team, score, winner ?? false]),
  ).toEqual(after);
});

// Expected are the player, the score before and the score after. Bo joins Ana and would go from 40
// to 50, so he is listed. Ana keeps 50 and is not. Bo's 40 points do not appear in the last case,
// where he is taken out.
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

/**
 * Two rows share this player, so the player's id alone cannot tell whose result is meant.
 */
const GUEST = 9;
const guests: readonly Result[] = [
  [GUEST, null, 30, false],
  [GUEST, null, 40, true],
  [ANA, null, 20, false],
];

// The answers are given one at a time, each for the first row that is still leaving. With both
// guests gone, the 30 points are asked for first and go to Carl, then the 40 go to Bo. If one
// guest stays, the first answer leaves the 40 points with the guest, and the second gives the 30
// to Bo. A null answer means that nobody takes over, so Dora starts without points. In the team
// case, Dora's answer settles Bo's row too, and Eve gets the team's 60.
test.each<
  [string, readonly Result[], readonly Seat[], readonly (number | null)[], readonly Result[]]
>([
  [
    'two guests are friends now',
    guests,
    [ANA, BO, CARL].map(id => [id, null]),
    [CARL, BO],
    [
      [ANA, null, 20, false],
      [BO, null, 40, true],
      [CARL, null, 30, false],
    ],
  ],
  [
    'one of two guests is a friend now, and it was not the last one',
    guests,
    [GUEST, ANA, BO].map(id => [id, null]),
    [GUEST, BO],
    [
      [GUEST, null, 40, true],
      [ANA, null, 20, false],
      [BO, null, 30, false],
    ],
  ],
  [
    'one was chosen by mistake, and another one had been forgotten',
    singles,
    [BO, CARL, DORA, EVE].map(id => [id, null]),
    [EVE],
    [
      [BO, null, 40, false],
      [CARL, null, 30, false],
      [DORA, null, null, false],
      [EVE, null, 50, true],
    ],
  ],
  [
    'somebody else was added, and has no points yet',
    singles,
    [BO, CARL, DORA].map(id => [id, null]),
    [null],
    [
      [BO, null, 40, false],
      [CARL, null, 30, false],
      [DORA, null, null, false],
    ],
  ],
  [
    'one answer is enough for a team',
    [
      [ANA, 1, 60, true],
      [BO, 1, 60, true],
      [CARL, 2, 50, false],
    ],
    [
      [DORA, 1],
      [EVE, 1],
      [CARL, 2],
    ],
    [DORA],
    [
      [DORA, 1, 60, true],
      [EVE, 1, 60, true],
      [CARL, 2, 50, false],
    ],
  ],
])('who has the results of those who leave: %s', (_, before, seats, answers, after) => {
  // Numbers the rows 1, 2, 3, because the heirs are stored by the id of the row. Both guests would
  // otherwise have the same key, and the second answer would overwrite the first.
  const players = rowsOf(before).map((row, index) => ({ ...row, id: index + 1 }));
  const play = { players, game: testGame(1) };
  const lineup = lineupOf(seats);
  const heirs = new Map<number, PlayerState | null>();
  // Each answer goes into `heirs` before the next search, which therefore moves on to the next
  // open row.
  for (const answer of answers) {
    const { leaving, candidates } = findLeaving(play, lineup, heirs);
    const heir = candidates.find(({ id }) => id === answer) ?? null;
    // Fails if the expected heir was not offered as a candidate, which would otherwise pass as a
    // null answer.
    expect(heir?.id ?? null).toBe(answer);
    // The 0 matches no row, as the ids start at 1.
    heirs.set(leaving[0]?.id ?? 0, heir);
  }
  // After the last answer, no question may be left over.
  expect(findLeaving(play, lineup, heirs).leaving).toEqual([]);
  // The heirs take over the rows first, so that applying the lineup finds their results under
  // their own names.
  const rows = changeLineup(giveToHeirs(players, heirs), lineup);
  expect(
    rows.map(({ player, team, score, winner }) => [player.id, team, score, winner ?? false]),
  ).toEqual(after);
});

test('whoever leaves with a result while nobody comes is told of', () => {
  const lineup = lineupOf([BO, CARL].map(id => [id, null]));
  const play = { players: rowsOf(singles), game: testGame(1) };
  // Ana's row is still reported although there is nobody to choose, so an empty list of candidates
  // does not mean that nothing is lost.
  const { leaving, candidates } = findLeaving(play, lineup, new Map());
  expect([leaving.map(({ player }) => player.id), candidates]).toEqual([[ANA], []]);
});

test('whoever takes a place without a result gets the points that another phone sends for it', () => {
  const rows = changeLineup(
    rowsOf([
      [GUEST, null, null, false],
      [ANA, null, 50, false],
    ]),
    lineupOf([ANA, BO].map(id => [id, null])),
  );
  // Bo takes over the guest's row together with its id. Points that arrive for that row later
  // therefore count for him.
  expect(rows.map(({ id, player }) => [id, player.id])).toEqual([
    [ANA, ANA],
    [GUEST, BO],
  ]);
});

test('whoever has come on another phone while players were chosen here stays', () => {
  const [ana, bo, carl] = [ANA, BO, CARL].map(id => testResult(id));
  // Array access may give undefined under strict type checks, and this narrows the three to real
  // results.
  if (!ana || !bo || !carl) throw new Error('Somebody is missing');
  const chosen = lineupOf([ANA, DORA].map(id => [id, 1]));
  const idsOf = (players: readonly PlayerState[]) => players.map(({ id }) => id);
  // The second argument is the table when the choice began, the third the table now. Carl is new
  // there and joins the end of the list and team 1. Dora is new as well but already chosen, so she
  // is not added twice. Bo was there from the start and was not chosen, so he stays out.
  const { players, teams } = keepArrived(chosen, [ana, bo], [ana, bo, carl, testResult(DORA)]);
  expect(idsOf(players)).toEqual([ANA, DORA, CARL]);
  expect(teams.map(team => idsOf(team.players))).toEqual([[ANA, DORA, CARL], []]);
});

// Bo and Carl had false before. Keeping that would say that nobody has won, so both go back to
// null.
test('with the only winner gone, it is open who has won', () => {
  const rows = changeLineup(rowsOf(singles), lineupOf([BO, CARL].map(id => [id, null])));
  expect(rows.map(({ winner }) => winner)).toEqual([null, null]);
});

// Going from no points to 12 counts as a change as well. Ana has the 12 already and is not listed.
test('a team’s points are given to a player only after a question', () => {
  const players = [testResult(ANA, { score: 12 }), testResult(BO)];
  const changed = getChangedScores(
    { players, game: testGame(1) },
    lineupOf([ANA, BO].map(id => [id, 1])),
  );
  expect(changed).toMatchObject([{ player: { id: BO }, before: null, after: 12 }]);
});

// Leaving for the teams turns the automa's 5 points into null and is listed, unlike a player who
// is taken out in the table above. Bo is alone in his team and keeps his 5.
test('an automa with points does not leave for the teams unasked', () => {
  const [automa, bo] = [testPlayer(ANA, { isAutoma: true }), testPlayer(BO)];
  const players = [automa, bo].map(player => testResult(player.id, { player, score: 5 }));
  const changed = getChangedScores({ players, game: testGame(1) }, lineupOf([[BO, 1]]));
  expect(changed).toEqual([{ player: automa, before: 5, after: null }]);
});

// Both rows carry the mark while they are a team. Afterwards the first one in the new lineup keeps
// it, so that there is a single first player.
test('of a team that began, one player does when there are no teams any more', () => {
  const team = [ANA, BO].map(id => testResult(id, { team: 1, startPlayer: true }));
  const rows = changeLineup(team, lineupOf([ANA, BO].map(id => [id, null])));
  expect(rows.map(({ startPlayer }) => startPlayer)).toEqual([true, false]);
});
