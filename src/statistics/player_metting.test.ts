/*
 * Checks that standings get their places by points alone, without a gap after a tie, and are
 * grouped by those places.
 */
import { expect, test } from 'vitest';
import { testPlayer } from '#/models/test_records';
import { addPositionToPlayers, getPlayerMettingByGroups } from './player_metting';

test('standings rank by points, and equal points share a place', () => {
  // The winner mark sits on the lowest score, so a ranking that heeded it would put 3 first.
  const standings = [7, 12, 3, 12].map((score, index) => ({
    player: testPlayer(index + 1, { winner: score === 3 }),
    score,
    position: 0,
  }));
  const ranked = addPositionToPlayers(standings);
  expect(ranked.map(({ score, position }) => [score, position])).toEqual([
    [12, 1],
    [12, 1],
    [7, 2],
    [3, 3],
  ]);
  expect(getPlayerMettingByGroups(ranked).map(group => group.length)).toEqual([2, 1, 1]);
  expect(standings.map(({ position }) => position)).toEqual([0, 0, 0, 0]);
});
