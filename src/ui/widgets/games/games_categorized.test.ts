/*
 * Checks the order of heads and games with unsorted weights, one of them missing.
 */
import { expect, test } from 'vitest';
import type { ComplexGameState } from '#/models/complex_game_state';
import { testGame } from '#/models/test_records';
import { GamesCategorized } from '#/ui/widgets/games/games_categorized';

const category = (name: string, maxWeight: number): ComplexGameState => ({
  id: maxWeight,
  name,
  maxWeight,
  pointsFirst: 3,
  pointsSecond: 2,
  pointsThird: 1,
});

test('games stand below their weight class, lightest first', () => {
  const games = [3, 1.8, 4.9, null, 2].map((averageweight, id) => testGame(id, { averageweight }));
  // The heavier class is passed first, so the order of the heads must come from the games. Null
  // counts as 0, and 4.9 exceeds both classes, which brings a second light head.
  const rows = GamesCategorized.sort(games, [category('medium', 3.5), category('light', 2)]);
  expect(
    rows.map(row => (row.type === 'CATEGORY' ? row.category.name : row.game.averageweight)),
  ).toEqual(['light', null, 1.8, 2, 'medium', 3, 'light', 4.9]);
});
