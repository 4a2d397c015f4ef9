import { expect, test } from 'vitest';
import { proposedLength } from './play_length';

test.each([
  ['2024-03-10 18:00:00', null, '2024-03-10 20:05:59', 125],
  ['2024-03-10 23:30:00', 0, '2024-03-11 00:31:59', 61],
  ['2024-03-10 18:00:00', 45, '2024-03-10 20:05:00', null],
  ['2024-03-10 10:00:00', null, '2024-03-10 19:59:59', 599],
  ['2024-03-10 10:00:00', null, '2024-03-10 20:00:00', null],
  ['2024-03-10 18:00:00', null, '2024-03-10 17:59:00', null],
  ['2024-03-10 00:00:00', null, '2024-03-10 09:00:00', null],
  ['2024-03-10', null, '2024-03-10 09:00:00', null],
])('a play on %s of %s minutes, at %s: %s', (date, length, current, minutes) => {
  expect(proposedLength(date, length, current)).toBe(minutes);
});
