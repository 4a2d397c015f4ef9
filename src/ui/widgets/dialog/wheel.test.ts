import { expect, test } from 'vitest';
import { chance } from '#/services/demo/chance';
import { Wheel } from '#/ui/widgets/dialog/wheel';

test.each([
  [0, 4, 0],
  [0.3, 4, 1],
  // The first slice lies on both sides of the top.
  [0.1, 4, 0],
  [12.9, 4, 0],
  [17.8, 4, 3],
  [11.5, 1, 0],
])('turned by %d, slice %i of a wheel ...', (turns, slices, position) => {
  expect(Wheel.getSliceAt(turns, slices)).toBe(position);
});

test.each([2, 3, 7, 12])('each of %i slices wins equally often', slices => {
  const luck = chance(7);
  const random = () => luck.between(0, 999_999) / 1_000_000;
  const wins = Array.from({ length: slices }, () => 0);
  let turns = 0;
  for (let spins = 0; spins < 10_000; spins++) {
    // The wheel goes on from where it stands.
    turns = Wheel.spin(turns % 1, random);
    const slice = Wheel.getSliceAt(turns, slices);
    wins[slice] = (wins[slice] ?? 0) + 1;
  }
  const expected = 10_000 / slices;
  const deviation = wins.reduce((sum, count) => sum + (count - expected) ** 2 / expected, 0);
  // Fair wheels exceed it once in a thousand tries, and these tries are always the same.
  expect(deviation).toBeLessThan([0, 10.8, 13.8, 0, 0, 0, 22.5, 0, 0, 0, 0, 31.3][slices - 1] ?? 0);
});
