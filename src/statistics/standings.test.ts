/*
 * Checks the places, spoken names and reactions that follow from the results of a play. Plays are
 * built from partial results, and the cases about changes compare one state before an entry with
 * one after it. Those comparisons match results by id, which is why the builder numbers them by
 * seat.
 */
import { describe, expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import type { CalculateWinner } from '#/models/enumerations';
import type { PlayersPlaysState } from '#/models/players_plays_state';
import { testGame, testPlay, testPlayer, testResult } from '#/models/test_records';
import {
  getNews,
  getSpokenName,
  getStandings,
  getStandingsBySeat,
  isWinnerOpen,
  isWinnerUnknown,
} from '#/statistics/standings';

/**
 * Ids follow the seat from 1, so the same seat in two calls is the same result. A field that a
 * case sets itself wins over these defaults.
 */
const playOf = (
  results: readonly Partial<PlayersPlaysState>[],
  calculateWinner: CalculateWinner = 'HIGHER_SCORES',
) =>
  testPlay(1, {
    game: testGame(1, { calculateWinner }),
    players: results.map((result, i) => testResult(i + 1, { id: i + 1, ...result })),
  });

const keysAndPlaces = (play: ReturnType<typeof playOf>) =>
  getStandings(play).map(({ key, place }) => `${key}: ${place}`);

// Places have no gaps: after two players in first place the next one is second, not third.
test.each<[CalculateWinner, number[], string[]]>([
  ['HIGHER_SCORES', [7, 10, 10], ['player 2: 1', 'player 3: 1', 'player 1: 2']],
  ['LOWER_SCORES', [7, 10, 7], ['player 1: 1', 'player 3: 1', 'player 2: 2']],
])('players who are equal share a place, %s first', (rule, scores, expected) => {
  expect(
    keysAndPlaces(
      playOf(
        scores.map(score => ({ score })),
        rule,
      ),
    ),
  ).toEqual(expected);
});

// Team 2 leads with 20 points against 30 because its players are marked as winners, and a mark
// outranks any score. By seat, teams are sorted by their number.
test('a team has one line and the place of its best player', () => {
  const play = playOf([
    { team: 1, score: 30 },
    { team: 2, score: 20, winner: true },
    { team: 1, score: 30 },
    { team: 2, score: 20, winner: true },
  ]);
  expect(keysAndPlaces(play)).toEqual(['team 2: 1', 'team 1: 2']);
  expect(getStandingsBySeat(play).map(({ key }) => key)).toEqual(['team 1', 'team 2']);
});

// Numbers follow the seats, not the places. The Ana with 8 points ranks above the other, but sits
// in the third seat behind her, so she is "Ana 2".
test('players of one name are told apart by ear, whatever their places', () => {
  const [ana, bob] = [testPlayer(1, { name: 'Ana' }), testPlayer(2, { name: 'Bob' })];
  const guest = testPlayer(3, { isAnonymous: true });
  const play = playOf([
    { player: ana, score: 3 },
    { player: guest, score: 4 },
    { player: { ...ana, id: 4 }, score: 8 },
    { player: bob, score: 5 },
    { player: { ...guest, id: 5 }, score: 9 },
  ]);
  const names = getStandings(play).map(standing => getSpokenName(testTexts('en'), standing));
  expect(names).toEqual(['Anonymous player 2', 'Ana 2', 'Bob', 'Anonymous player', 'Ana']);
});

// A marked winner is questioned only if the mark agreed with the best points before, was left
// alone by the change, and the best have changed. In the broken tie both players with 6 are the
// best before and after, so the mark on one of them stands. With `winner: false` for everybody,
// the question is already answered, unlike with null.
test.each<[string, object[], object[], boolean]>([
  ['the last points came in', [{ score: 3 }, {}], [{ score: 3 }, { score: 5 }], true],
  ['somebody has none yet', [{}, {}], [{ score: 3 }, {}], false],
  [
    'the winner was marked before',
    [{ winner: true }, {}],
    [{ winner: true, score: 3 }, { score: 5 }],
    false,
  ],
  [
    'a corrected score dethrones the best',
    [{ winner: true, score: 6 }, { score: 5 }],
    [{ winner: true, score: 4 }, { score: 5 }],
    true,
  ],
  [
    'a corrected score breaks a tie',
    [
      { winner: true, score: 6 },
      { winner: true, score: 6 },
    ],
    [
      { winner: true, score: 6 },
      { winner: true, score: 5 },
    ],
    true,
  ],
  [
    'another one comes up to the best',
    [{ winner: true, score: 6 }, { score: 5 }],
    [{ winner: true, score: 6 }, { score: 6 }],
    true,
  ],
  [
    'a tie was broken, and others get more',
    [{ winner: true, score: 6 }, { score: 6 }, { score: 1 }],
    [{ winner: true, score: 6 }, { score: 6 }, { score: 2 }],
    false,
  ],
  [
    'the winner was changed with the score',
    [{ winner: true, score: 6 }, { score: 5 }],
    [{ score: 4 }, { winner: true, score: 5 }],
    false,
  ],
  [
    'somebody who came late is the best',
    [{ winner: true, score: 6 }, { score: 5 }, {}],
    [{ winner: true, score: 6 }, { score: 5 }, { score: 9 }],
    true,
  ],
  [
    'nobody has won, and a score was wrong',
    [
      { winner: false, score: 6 },
      { winner: false, score: 6 },
    ],
    [
      { winner: false, score: 6 },
      { winner: false, score: 5 },
    ],
    false,
  ],
  ['nothing was entered', [{ score: 3 }, { score: 5 }], [{ score: 3 }, { score: 5 }], false],
  [
    'a team alone has nobody to beat',
    [{ team: 1 }, { team: 1 }],
    [
      { team: 1, score: 5 },
      { team: 1, score: 5 },
    ],
    false,
  ],
])('who won is open: %s', (_, before, after, isOpen) => {
  expect(isWinnerOpen(playOf(before), playOf(after))).toBe(isOpen);
});

// The last case breaks a tie at 9 between two marked winners, which would reopen the question
// among rivals. Against the game there are none, so the points don't matter.
test.each<[string, boolean | null, number[], number[]]>([
  ['lost', false, [], [12, 9]],
  ['left open', null, [], [12, 9]],
  ['won', true, [9, 9], [12, 9]],
])('points never ask who has won a cooperative game that was %s', (_, winner, before, after) => {
  const play = (scores: number[]) => ({
    ...playOf([0, 1].map(seat => ({ winner, score: scores[seat] ?? null }))),
    game: testGame(1, { cooperative: true }),
  });
  expect(isWinnerOpen(play(before), play(after))).toBe(false);
  expect(isWinnerUnknown(play(after))).toBe(false);
});

describe('news in the results', () => {
  const me = testPlayer(1, { me: true });
  const lost = { player: me, score: 5, winner: false };
  // Removing a mark is no news, as the third case shows, while a new mark or a changed score above
  // 0 is. A team's win counts as entered, but is not credited to the owner.
  test.each<[string, object, object, { isEntered: boolean; ownerWon: boolean }]>([
    ['the owner wins', lost, { ...lost, winner: true }, { isEntered: true, ownerWon: true }],
    ['a score comes in', lost, { ...lost, score: 9 }, { isEntered: true, ownerWon: false }],
    ['nothing was lost', { ...lost, winner: true }, lost, { isEntered: false, ownerWon: false }],
    [
      'a team wins',
      { ...lost, team: 1 },
      { ...lost, team: 1, winner: true },
      { isEntered: true, ownerWon: false },
    ],
  ])('%s', (_, before, after, expected) => {
    expect(getNews(playOf([before]), playOf([after]))).toEqual(expected);
  });
});
