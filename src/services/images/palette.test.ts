import { expect, test } from 'vitest';
import { findColors } from '#/services/images/palette';

type Color = readonly [red: number, green: number, blue: number, alpha?: number];

const pixels = (...areas: readonly (readonly [count: number, color: Color])[]) =>
  new Uint8ClampedArray(
    areas.flatMap(([count, [red, green, blue, alpha = 255]]) =>
      Array.from({ length: count }, () => [red, green, blue, alpha]).flat(),
    ),
  );

test('finds the colour that covers most and the quiet ones', () => {
  const picture = pixels(
    [50, [230, 30, 40]],
    [5, [231, 32, 42]],
    [20, [150, 120, 100]],
    [10, [70, 55, 45]],
    [90, [0, 255, 0, 0]],
  );
  expect(findColors(picture)).toEqual({
    dominantColor: 'ffe61e28',
    mutedColor: 'ff967864',
    darkMutedColor: 'ff46372d',
  });
});

test.each([
  ['loud colours only', pixels([9, [255, 0, 0]]), 'ffff0000'],
  ['nothing to see', pixels([9, [255, 0, 0, 0]]), null],
])('%s', (_, picture, dominantColor) => {
  expect(findColors(picture)).toEqual({ dominantColor, mutedColor: null, darkMutedColor: null });
});
