/*
 * Checks how fitText wraps, shrinks, balances and cuts a text, using a stub in place of a canvas.
 * The stub derives widths from the font that fitText has just set, so the expected lines can be
 * counted by hand: at size 10, a width of 150 holds 15 characters.
 */
import { expect, test } from 'vitest';
import { fitText } from '#/services/images/text';

/** Every character is as wide as the font is high. */
const canvas = {
  font: '',
  measureText: (text: string) =>
    ({ width: text.length * Number(/ (\d.*)px/.exec(canvas.font)?.[1]) }) as TextMetrics,
};

test.each([
  ['Azul', 10, ['Azul']],
  ['', 10, ['']],
  ['Rise and Fall of Kings', 10, ['Rise and Fall', 'of Kings']],
  ['Donaudampfschifffahrt', 7, ['Donaudampfschifffahrt']],
  ['a Donaudampfschifffahrt', 7, ['a', 'Donaudampfschifffahrt']],
])('%j finds room', (text, size, lines) => {
  const fitted = fitText(canvas, text, { width: 150, lines: 2, size: 10 });
  expect(fitted.lines).toEqual(lines);
  // The 21 letters need 153 at size 7.29 and fit at the next step, 6.56, hence the 6.
  expect(Math.floor(fitted.size)).toBe(size === 7 ? 6 : size);
});

test('the last line does not hold a single short word', () => {
  // Plain wrapping would leave "d" alone; at 0.7 of the width, 98, nine characters fit and the
  // lines even out.
  const { lines } = fitText(canvas, 'aaaa bbbb cccc d', { width: 140, lines: 2, size: 10 });
  expect(lines).toEqual(['aaaa bbbb', 'cccc d']);
});

test('a text that is far too long is cut between whole characters', () => {
  const { lines, size } = fitText(canvas, `Ok ${'👩‍👧'.repeat(30)}`, {
    width: 150,
    lines: 2,
    size: 10,
  });
  expect(lines[0]).toBe('Ok');
  expect(lines[1]).toMatch(/^(👩‍👧)+…$/u);
  expect((lines[1] ?? '').length * size).toBeLessThanOrEqual(150);
});
