/*
 * Checks that getPostDay keeps the day as written, for both date formats, and gives an empty text
 * for missing or unreadable input.
 */
import { expect, test, vi } from 'vitest';
import { getPostDay } from '#/extensions/post_day';
import { testTexts } from '#/localizations/test_texts';

// 23:38 at -05:00 is already November 6 in UTC, yet the written November 5 has to stay.
test.each([
  ['Sat, 05 Nov 2022 23:38:32 +0000', 'Nov 5, 2022'],
  ['2022-11-05T23:38:32-05:00', 'Nov 5, 2022'],
  ['2022-11-05', 'Nov 5, 2022'],
  ['some day', ''],
  [null, ''],
])('what was posted at %j is of %j', (written, day) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(getPostDay(testTexts('en'), written)).toBe(day);
});
