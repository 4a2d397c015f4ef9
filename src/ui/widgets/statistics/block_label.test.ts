/*
 * Checks the names and the short lines of statistics bars, from a single day to more than a year.
 */
import { expect, test } from 'vitest';
import { UNDATED } from '#/extensions/date_time';
import { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { testTexts } from '#/localizations/test_texts';
import { getBlockLabel } from '#/ui/widgets/statistics/block_label';

// The cases cover each form of label. December 30 to March 11 is 72 days and still names days;
// only beyond 100 do months with years replace them.
test.each([
  ['2024-03-04', '2024-03-04', '4 Mar', ['4', 'Mar']],
  ['2024-02-09', '2024-02-13', '9–13 Feb', ['9–13', 'Feb']],
  ['2024-02-28', '2024-03-03', 'Feb 28 – Mar 3', ['28', 'Feb –']],
  ['2023-12-30', '2024-03-11', 'Dec 30 – Mar 11', ['30', 'Dec –']],
  ['2018-01-12', '2019-09-10', 'Jan 2018 – Sep 2019', ['Jan', '2018 –']],
  [UNDATED, UNDATED, 'No date', ['No', 'date']],
] as const)('a bar from %s until %s says so', (first, last, name, lines) => {
  expect(getBlockLabel(testTexts('en'), [first, last])).toEqual({ name, lines });
});

// July 1 to 31 lies in one month but spans at least 28 days, so both ends are named.
test('outside of America, the day comes before the month, as everywhere else', () => {
  const texts = new BoardGamesLocalizations({ lang: 'en', short_day_month_7: 'Jul 0' }, 'en-GB');
  const nameOf = (first: string, last: string) => getBlockLabel(texts, [first, last]).name;
  expect(nameOf('2024-07-01', '2024-07-31')).toBe('1 Jul – 31 Jul');
});
