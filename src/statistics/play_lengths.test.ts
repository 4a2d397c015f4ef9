import { expect, test } from 'vitest';
import { chance } from '#/extensions/chance';
import { getInfoGameLength, getLegth } from './play_lengths';

test('plays without a noted length count with the usual one of the game', () => {
  const plays = [
    { length: 50, quantity: 1 },
    { length: 0, quantity: 2 },
    { length: null, quantity: 1 },
  ];
  expect(getLegth(plays, { minPlayTime: 30, maxPlayTime: 60 })).toBe(140);
  expect(getLegth(plays, { minPlayTime: null, maxPlayTime: 60 })).toBe(230);
  expect(getLegth(plays, { minPlayTime: null, maxPlayTime: null })).toBe(50);
});

test('lengths by number of players agree with a count by hand on random plays', () => {
  const luck = chance(7);
  for (let run = 0; run < 100; run++) {
    const plays = Array.from({ length: luck.between(0, 29) }, (_, id) => ({
      id,
      length: luck.pick([null, 0, luck.between(30, 89)]),
      quantity: luck.between(1, 3),
      countPlayers: luck.pick([null, 0, luck.between(1, 5), luck.between(1, 5)]),
    }));
    // One row for each player at the table.
    const rows = plays.flatMap(play => Array(play.countPlayers || 1).fill(play));

    const expected = [1, 2, 3, 4, 5].flatMap(numPlayers => {
      const counted = plays.filter(play => play.countPlayers === numPlayers && play.length);
      const totalLength = counted.reduce((total, play) => total + (play.length ?? 0), 0);
      return counted.length ? [{ numPlayers, totalLength, gamesWithLength: counted.length }] : [];
    });
    expect(getInfoGameLength(rows)).toEqual(expected);
  }
});
