/*
 * Checks the date arithmetic behind the calendar without rendering it: the grid of days, the range
 * and the turning of months.
 */
import { expect, test } from 'vitest';
import {
  calendarRange,
  dayInRange,
  monthDays,
  turnMonths,
} from '#/ui/widgets/calendar/month_calendar';

test.each([
  // The weeks start on Monday (1) or Sunday (7).
  ['2024-02-29 21:15:00', 1, 3, 29],
  ['2024-02-29', 7, 4, 29],
  ['2023-10-05', 7, 0, 31],
  ['2023-10-05', 1, 6, 31],
])('the month of %s with weeks from day %i on', (date, firstWeekday, before, length) => {
  // 1 February 2024 is a Thursday, so three cells precede it in weeks from Monday on and four in
  // weeks from Sunday on.
  const days = monthDays(date, firstWeekday);
  expect(days).toHaveLength(42);
  expect(days.indexOf(`${date.slice(0, 7)}-01`)).toBe(before);
  expect(days.lastIndexOf(`${date.slice(0, 7)}-${length}`)).toBe(before + length - 1);
  expect(days.filter(Boolean)).toHaveLength(length);
});

test('the calendar opens on plays of any time', () => {
  // The end lies 3650 days ahead; three leap days fall in between, which makes it 4 March and not
  // 7 March.
  const today = '2026-03-07 12:00:00';
  expect(calendarRange(today, today)).toEqual({ first: '2000-01-01', last: '2036-03-04' });
  expect(calendarRange('1998-08-20 10:00:00', today).first).toBe('1998-08-01');
  expect(calendarRange('2040-02-03', today).last).toBe('2040-02-29');
  expect(dayInRange('1999-03-01', calendarRange(today, today))).toBe('2000-01-01');
});

test('a look at a shorter month does not change the picked day', () => {
  // Each step passes the shown day back in while the picked one stays 31 December, so 28 February
  // leads back to 31 January.
  let shown = '2026-12-31';
  const days = [1, 1, -1, -1, -1, 1].map(months => {
    shown = turnMonths('2026-12-31', shown, months).slice(0, 10);
    return shown;
  });
  expect(days).toEqual([
    ...['2027-01-31', '2027-02-28', '2027-01-31'],
    ...['2026-12-31', '2026-11-30', '2026-12-31'],
  ]);
});
