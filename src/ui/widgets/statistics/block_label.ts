import { daysBetween, getDay, getYear, lastDayMonth, shortMonthText } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { RangeBlock } from '#/models/play_range_state';

/** What stands below a bar: the days and their month, or the months and their year. */
export function getBlockLabel(
  texts: BoardGamesLocalizations,
  [first, last]: RangeBlock,
): readonly [name: string, within: string] {
  const isWholeMonths = getDay(first) === 1 && last === lastDayMonth(last);
  const month = shortMonthText(texts, last);
  return isWholeMonths || daysBetween(first, last) > 31
    ? [fromTo(shortMonthText(texts, first), month), String(getYear(last))]
    : [fromTo(getDay(first), getDay(last)), month];
}

const fromTo = (first: string | number, last: string | number): string =>
  first === last ? String(last) : `${first}–${last}`;
