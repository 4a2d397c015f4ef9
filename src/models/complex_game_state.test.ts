/*
 * Checks that a game gets the lightest class that reaches its weight, or the lightest of all if
 * none does.
 */
import { expect, test } from 'vitest';
import { ComplexGameState } from './complex_game_state';

/**
 * Deliberately unsorted limits, so that the order cannot matter.
 */
const categories = [3.4, 1.8, 5, 2.6, 4.2].map((maxWeight, id) => ({
  id,
  name: '',
  maxWeight,
  pointsFirst: 3,
  pointsSecond: 2,
  pointsThird: 1,
}));

test.each([
  [0, 1.8],
  [2.6, 2.6],
  [2.61, 3.4],
  [5, 5],
  [5.1, 1.8],
])('a game of weight %f belongs to the class up to %f', (weight, maxWeight) => {
  expect(ComplexGameState.bestItem(categories, weight)?.maxWeight).toBe(maxWeight);
});
