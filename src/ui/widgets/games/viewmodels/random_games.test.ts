/*
 * Checks the filter that decides which games may come up at random and the draw that picks from
 * them. One fixed list of six games feeds the table of filters, and the draw uses it again as a
 * list shorter than its limit of twelve.
 */
import { expect, test } from 'vitest';
import { testGame } from '#/models/test_records';
import {
  drawGames,
  findPlayableGames,
  type RandomGameFilter,
} from '#/ui/widgets/games/viewmodels/random_games';

/**
 * `Unknown` states no limits, so it stays under each filter below; `More` is an expansion and
 * drops out even when `onlyOwned` is false.
 */
const games = [
  testGame(1, { name: 'Trio', minPlayers: 1, maxPlayers: 3, maxPlayTime: 60, minAge: 8 }),
  testGame(2, { name: 'Long', minPlayers: 2, maxPlayers: 4, maxPlayTime: 90, minAge: 12 }),
  testGame(3, { name: 'Unknown' }),
  testGame(4, { name: 'More', minPlayers: 1, maxPlayers: 9, expansion: true }),
  testGame(5, { name: 'Sold', minPlayers: 2, maxPlayers: 4, visible: false }),
  testGame(6, { name: 'Wish', minPlayers: 2, maxPlayers: 4, own: false }),
];

test.each<[Partial<RandomGameFilter>, string]>([
  [{}, 'Trio Long Unknown'],
  [{ onlyOwned: false }, 'Trio Long Unknown Sold Wish'],
  [{ players: 4 }, 'Long Unknown'],
  [{ players: 3, time: 60 }, 'Trio Unknown'],
  [{ time: 60 }, 'Trio Unknown'],
  [{ age: 10 }, 'Trio Unknown'],
])('%o leaves %s', (filter, names) => {
  const found = findPlayableGames(games, {
    players: 0,
    time: 0,
    age: 0,
    onlyOwned: true,
    ...filter,
  });
  expect(found.map(({ name }) => name).join(' ')).toBe(names);
});

test('a wheel gets twelve different games, or all there are', () => {
  const many = Array.from({ length: 30 }, (_, i) => testGame(i + 1));
  expect(new Set(drawGames(many)).size).toBe(12);
  // With six games left, 0.999 gives floor(5.994) = 5, the last index, so this takes the upper
  // edge on each draw until the list is used up.
  expect(drawGames(games, () => 0.999)).toHaveLength(games.length);
  expect(drawGames([])).toEqual([]);
});
