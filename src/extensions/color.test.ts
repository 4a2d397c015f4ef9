import { expect, test } from 'vitest';
import { contrastColor, hex, manipulateColor } from './color';
import { toColor } from './string';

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
