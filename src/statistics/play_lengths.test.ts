/*
 * Checks how minutes add up, for a whole game and by number of players, when lengths are missing
 * or one row stands for several plays.
 */
import { expect, test } from 'vitest';
import { getInfoGameLength, getLegth } from './play_lengths';

test('plays without a noted length count with the usual one of the game', () => {
  const plays = [
    { length: 50, quantity: 1 },
    { length: 0, quantity: 2 },
    { length: null, quantity: 1 },
  ];
  // 50 + 2 × 30 + 30 = 140. Without a minimum the maximum steps in: 50 + 2 × 60 + 60 = 230. With
  // neither, only the noted 50 remain.
  expect(getLegth(plays, { minPlayTime: 30, maxPlayTime: 60 })).toBe(140);
  expect(getLegth(plays, { minPlayTime: null, maxPlayTime: 60 })).toBe(230);
  expect(getLegth(plays, { minPlayTime: null, maxPlayTime: null })).toBe(50);
});

test('lengths by number of players count what was logged for several plays as often', () => {
  const plays = [
    { length: 40, quantity: 1, countPlayers: 4 },
    { length: 60, quantity: 3, countPlayers: 2 },
    { length: 90, quantity: 1, countPlayers: 2 },
    { length: null, quantity: 1, countPlayers: 2 },
    { length: 50, quantity: 1, countPlayers: 0 },
  ];
  // For two players 3 × 60 + 90 = 270 minutes in 3 + 1 plays. The rows with a null length or 0
  // players drop out.
  expect(getInfoGameLength(plays)).toEqual([
    { numPlayers: 2, totalLength: 270, gamesWithLength: 4 },
    { numPlayers: 4, totalLength: 40, gamesWithLength: 1 },
  ]);
});
