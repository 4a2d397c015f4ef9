/*
 * Checks how the results of a play are grouped into teams and how those teams are ranked. The
 * helper builds a play from partial results and a winner rule alone, so a function that reads
 * another field of the play finds undefined there.
 */
import { expect, test } from 'vitest';
import type { CalculateWinner } from '#/models/enumerations';
import type { GameState } from '#/models/game_state';
import { PlayState } from '#/models/play_state';
import type { PlayersPlaysState } from '#/models/players_plays_state';

const play = (
  results: readonly Partial<PlayersPlaysState>[],
  calculateWinner: CalculateWinner = 'HIGHER_SCORES',
) => ({ players: results, game: { calculateWinner } as GameState }) as unknown as PlayState;

const ann = { name: 'Ann' } as PlayersPlaysState['player'];
const bob = { name: 'Bob' } as PlayersPlaysState['player'];
const cat = { name: 'Cat' } as PlayersPlaysState['player'];

test('a play is in teams only when everybody is in one', () => {
  const teamsOf = (...teams: (number | null)[]) =>
    PlayState.getTeams(play(teams.map(team => ({ team }))));
  // Sorted as numbers: a plain sort() compares texts and would put 10 before 2.
  expect(teamsOf(10, 2, 10)).toEqual([2, 10]);
  expect(teamsOf(1, null)).toEqual([]);
  expect(teamsOf(0, 1)).toEqual([]);
  // every() is true for an empty list, so a play without players needs its own check to count as
  // one without teams.
  expect(teamsOf()).toEqual([]);
});

test('a team has the result of its first player', () => {
  const teams = PlayState.getTeamsState(
    play([
      { player: ann, team: 2, score: 7, winner: true },
      { player: bob, team: 1, score: null, winner: null },
      { player: cat, team: 2, score: 1, winner: false },
    ]),
  );
  expect(teams).toEqual([
    { team: 1, players: [bob], score: null, winner: null },
    { team: 2, players: [ann, cat], score: 7, winner: true },
  ]);
});

test.each<[CalculateWinner, number[]]>([
  ['HIGHER_SCORES', [3, 2, 1]],
  ['LOWER_SCORES', [3, 1, 2]],
])('with %s the teams stand in the order %o', (calculateWinner, order) => {
  // The winner stands before any score: team 3 leads with 20 although team 2 has 30. Only the
  // others change places with the rule.
  const results = play(
    [
      { team: 1, score: 10, winner: false },
      { team: 2, score: 30, winner: false },
      { team: 3, score: 20, winner: true },
      { team: 1, score: 10, winner: false },
    ],
    calculateWinner,
  );
  expect(PlayState.getTeamsByPosition(results)).toEqual(order);
  expect(PlayState.getTeamsSortedByScore(results).map(({ team }) => team)).toEqual(order);
});
