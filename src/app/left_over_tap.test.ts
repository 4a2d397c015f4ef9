/*
 * Feeds isLeftOver with made-up clicks; the module remembers the last tap across tests, so the
 * times and ids of earlier calls matter.
 */
import { expect, test } from 'vitest';
import { isLeftOver } from './left_over_tap';

const tap = (time: number, id: number, x = 0, detail = 1, opener: number | null = null) =>
  isLeftOver({ detail, clientX: x, clientY: 0, timeStamp: time } as MouseEvent, id, opener);

test('the second half of a double tap that closed a page does nothing below it', () => {
  tap(0, 2);
  expect(tap(150, 1)).toBe(true);
  // This is 300 ms after the first tap but only 150 after the second, which had moved the
  // remembered time on.
  expect(tap(300, 1), 'a third one').toBe(true);
  expect(tap(1000, 1)).toBe(false);
});

test('the second half of a double tap that opened a dialog chooses nothing there', () => {
  tap(2000, 2);
  expect(tap(2150, 3, 0, 1, 2)).toBe(true);
  expect(tap(3000, 3, 0, 1, 2)).toBe(false);
  expect(tap(3100, 4, 0, 1, 2), 'in the dialog that follows').toBe(false);
});

test('the second half of a double tap that opened a page changes nothing there', () => {
  tap(5000, 2);
  expect(tap(5150, 3)).toBe(true);
  expect(tap(6000, 3)).toBe(false);
});

test.each([
  ['on the same page', 100, 2, 0, 1],
  ['somewhere else', 100, 1, 60, 1],
  ['after a while', 400, 1, 0, 1],
  ['by the keyboard', 100, 1, 0, 0],
])('a tap %s counts', (_, time, id, x, detail) => {
  // Sets the remembered time to -1000, whatever came before, so the tap at 0 counts as a first
  // half.
  tap(-1000, 9);
  tap(0, 2);
  expect(tap(time, id, x, detail)).toBe(false);
});
