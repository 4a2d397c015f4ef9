import {
  daysBetween,
  getDay,
  getMonth,
  getYear,
  isSameDay,
  shortDayText,
  shortMonthText,
  UNDATED,
} from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { Days } from '#/models/play_range_state';

/**
 * The label below a bar, in two lines: its days and their month, or its first and its last day. Long bars
 * have months or years only.
 */
export function getBlockLabel(
  texts: BoardGamesLocalizations,
  [first, last]: Days,
): readonly [string, string] {
  if (isSameDay(first, UNDATED)) return [texts.text('no_date'), ''];
  const days = daysBetween(first, last);
  // The bars beside a whole month reach into another one, and it is named as they are.
  if (days < 28 && getMonth(first) === getMonth(last)) {
    const firstDay = getDay(first);
    const lastDay = getDay(last);
    const month = shortMonthText(texts, last);
    return [firstDay === lastDay ? String(lastDay) : `${firstDay}–${lastDay}`, month];
  }
  const name = (date: string) =>
    days > 100 ? `${shortMonthText(texts, date)} ${getYear(date)}` : shortDayText(texts, date);
  return [`${name(first)} –`, name(last)];
}
