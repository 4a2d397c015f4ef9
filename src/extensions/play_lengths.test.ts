/*
 * Checks the two ways of adding up how long plays took. getLegth fills gaps with the usual time of
 * the game, while getInfoGameLength leaves plays without a length out and groups the others by
 * number of players. The second is compared with a slower count over generated plays.
 */
import { expect, test } from 'vitest';
import { getInfoGameLength, getLegth } from './play_lengths';

test('plays without a noted length count with the usual one of the game', () => {
  const plays = [
    { length: 50, quantity: 1 },
    { length: 0, quantity: 2 },
    { length: null, quantity: 1 },
  ];
  // A length of 0 is as good as none, and such an entry counts by its quantity: 50 + 2 × 30 + 30 =
  // 140. The shortest time goes first, the longest only steps in without it: 50 + 3 × 60 = 230.
  // With neither, just the noted 50 remain.
  expect(getLegth(plays, { minPlayTime: 30, maxPlayTime: 60 })).toBe(140);
  expect(getLegth(plays, { minPlayTime: null, maxPlayTime: 60 })).toBe(230);
  expect(getLegth(plays, { minPlayTime: null, maxPlayTime: null })).toBe(50);
});

test('lengths by number of players agree with a count by hand on random plays', () => {
  // The fixed start gives the same plays in each test run, so a failure can be repeated. The
  // products stay far below the largest safe integer, which keeps the remainders exact.
  let state = 7;
  const random = (limit: number) => {
    state = (state * 48271) % 2147483647;
    return state % limit;
  };
  for (let run = 0; run < 100; run++) {
    const plays = Array.from({ length: random(30) }, (_, id) => ({
      id,
      length: [null, 0, 30 + random(60)][random(3)] ?? null,
      quantity: 1 + random(3),
      countPlayers: [null, 0, 1 + random(5), 1 + random(5)][random(4)] ?? null,
    }));
    // One row for each player at the table.
    const rows = plays.flatMap(play => Array(play.countPlayers || 1).fill(play));

    // A play counts once here, however many rows it has: four players and 45 minutes make four
    // equal rows, but add 45 to the total and 1 to the plays. The quantity plays no part.
    const expected = [1, 2, 3, 4, 5].flatMap(numPlayers => {
      const counted = plays.filter(play => play.countPlayers === numPlayers && play.length);
      const totalLength = counted.reduce((total, play) => total + (play.length ?? 0), 0);
      // A number of players without any noted length gets no entry at all, not one with zeros.
      return counted.length ? [{ numPlayers, totalLength, gamesWithLength: counted.length }] : [];
    });
    expect(getInfoGameLength(rows)).toEqual(expected);
  }
});
