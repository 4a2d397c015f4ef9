/*
 * Checks swipeDirection at its threshold of 30 pixels, in all four directions and with equal
 * distances.
 */
import { expect, test } from 'vitest';
import { swipeDirection } from '#/ui/widgets/frames/swipe_direction';

test.each([
  [25, -30, null],
  [31, 0, 'RIGHT'],
  [-40, 20, 'LEFT'],
  [40, 40, 'DOWN'],
  [-10, -31, 'UP'],
])('a finger that moved by %i, %i swipes %s', (right, down, move) => {
  expect(swipeDirection(right, down)).toBe(move);
});
