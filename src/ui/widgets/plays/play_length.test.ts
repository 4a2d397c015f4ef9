/*
 * Checks which length proposedLength offers for a play, given its start, its stored length and a
 * faked current time.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { proposedLength } from './play_length';

// Gives the real clock and time zone back, so that no test inherits them.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

test.each([
  ['2024-03-10 18:00:00', null, '2024-03-10 20:05:59', 125],
  ['2024-03-10 23:30:00', 0, '2024-03-11 00:31:59', 61],
  ['2024-03-10 18:00:00', 45, '2024-03-10 20:05:00', null],
  ['2024-03-10 10:00:00', null, '2024-03-10 19:59:59', 599],
  ['2024-03-10 10:00:00', null, '2024-03-10 20:00:00', null],
  ['2024-03-10 18:00:00', null, '2024-03-10 18:04:59', null],
  ['2024-03-10 18:00:00', null, '2024-03-10 18:05:00', 5],
  ['2024-03-10 18:00:00', null, '2024-03-10 17:59:00', null],
  ['2024-03-10 00:00:00', null, '2024-03-10 09:00:00', null],
  ['2024-03-10', null, '2024-03-10 09:00:00', null],
  // An hour is left out, or comes twice.
  ['2024-03-31 00:30:00', null, '2024-03-31 03:30:00', 120],
  ['2024-10-27 00:30:00', null, '2024-10-27 03:30:00', 240],
])('a play on %s of %s minutes, at %s: %s', (date, length, current, minutes) => {
  // The zone must be set before `current` is parsed, as it is read as local time; the last two
  // rows depend on this zone's clock changes.
  vi.stubEnv('TZ', 'Europe/Madrid');
  vi.useFakeTimers({ now: new Date(current) });
  // Begun minutes are dropped: 18:00:00 to 20:05:59 gives 125. A length of 0 counts as none, while
  // 45 prevents a proposal.
  expect(proposedLength(date, length)).toBe(minutes);
});
