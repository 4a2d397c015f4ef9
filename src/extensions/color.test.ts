/*
 * Checks that letters and icons stay readable on any ground, that changed channels are rounded and
 * kept in range, and that colours survive the way to their stored form and back.
 */
import { expect, test } from 'vitest';
import { contrast, contrastColor, groundOfText, hex, manipulateColor } from './color';
import { toColor } from './string';

// The greys sit on either side of the brightness limit: #808080 reaches exactly 128,000 and
// #7f7f7f only 127,000. The last green has 127,660, below the limit, and gets black only because
// its luminance is above 0.3.
test.each([
  ['#2196f3', 'white on blue', '#ffffff'],
  ['#4caf50', 'black on green', '#000000'],
  ['#f44336', 'white on red', '#ffffff'],
  ['#808080', 'black on the middle grey', '#000000'],
  ['#7f7f7f', 'white just below it', '#ffffff'],
  ['#00c85a', 'black on a green on which white cannot be read', '#000000'],
])('%s: %s', (color, _, expected) => {
  expect(contrastColor(color)).toBe(expected);
});

/** Close enough to every colour that a cover can have, and to all that people choose. */
const everyColor = Array.from({ length: 16 ** 3 }, (_, index) => {
  // Each of the 4096 indexes is three hex digits, and each digit is doubled: 2748 is "abc" and
  // gives #aabbcc.
  const channels = index.toString(16).padStart(3, '0');
  return `#${channels.replace(/./g, '$&$&')}`;
});

test('small letters can be read on every colour, and so can icons', () => {
  const isFaint = (color: string) => {
    const ground = groundOfText(color);
    return (
      contrast(ground.color, ground.backgroundColor) < 4.5 ||
      contrast(contrastColor(color), color) < 3
    );
  };
  expect(everyColor.filter(isFaint)).toEqual([]);
});

// Only the three colour channels change. In the third row ff becomes 127.5, rounded to 80, while
// the alpha 80 stays; in the second, f4 times 1.1 would be 268 and stops at ff.
test.each([
  ['#2196f3', 0.8, '#1a78c2'],
  ['#f44336', 1.1, '#ff4a3b'],
  ['#ffffff80', 0.5, '#80808080'],
  ['#050505', 0.5, '#030303'],
])('%s times %d', (color, factor, expected) => {
  expect(manipulateColor(color, factor)).toBe(expected);
});

test('a stored colour comes back as it was', () => {
  expect(hex('#2196F3')).toBe('ff2196f3');
  for (const stored of ['ff2196f3', '00abcdef', '80ffffff']) {
    expect(hex(toColor(stored) ?? '')).toBe(stored);
  }
  expect([null, '', '#ff0000', 'red', 'ff2196f3;x'].map(toColor)).toEqual(Array(5).fill(null));
});
