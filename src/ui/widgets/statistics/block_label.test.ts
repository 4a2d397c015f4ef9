import { expect, test } from 'vitest';
import { UNDATED } from '#/extensions/date_time';
import { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { testTexts } from '#/localizations/test_texts';
import { getBlockLabel } from '#/ui/widgets/statistics/block_label';

test.each([
  ['2024-03-04', '2024-03-04', '4', 'Mar'],
  ['2024-02-09', '2024-02-13', '9–13', 'Feb'],
  ['2024-02-28', '2024-03-03', 'Feb 28 –', 'Mar 3'],
  ['2023-12-30', '2024-03-11', 'Dec 30 –', 'Mar 11'],
  ['2018-01-12', '2019-09-10', 'Jan 2018 –', 'Sep 2019'],
  [UNDATED, UNDATED, 'No date', ''],
])('a bar from %s until %s says so', (first, last, ...label) => {
  expect(getBlockLabel(testTexts('en'), [first, last])).toEqual(label);
});

test('outside of America, the day comes before the month, as everywhere else', () => {
  const texts = new BoardGamesLocalizations({ lang: 'en', short_day_month_7: 'Jul 0' }, 'en-GB');
  expect(getBlockLabel(texts, ['2024-07-01', '2024-07-31'])).toEqual(['1 Jul –', '31 Jul']);
  expect(getBlockLabel(texts, ['2024-07-02', '2024-08-01'])[0]).toBe('2 Jul –');
});
