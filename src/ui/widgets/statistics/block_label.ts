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

type BlockLabel = Readonly<{
  name: string;
  /** Below the bar. On a small phone there is no room for both ends of a long one: the next bar says where it ends. */
  lines: readonly [string, string];
}>;

/** The days that a bar stands for. */
export function getBlockLabel(texts: BoardGamesLocalizations, [first, last]: Days): BlockLabel {
  if (isSameDay(first, UNDATED)) {
    const name = texts.text('no_date');
    const [start = '', ...others] = name.split(' ');
    return { name, lines: [start, others.join(' ')] };
  }
  const days = daysBetween(first, last);
  const month = shortMonthText(texts, first);
  // The bars beside a whole month reach into another one, and it is named as they are.
  if (days < 28 && getMonth(first) === getMonth(last)) {
    const firstDay = getDay(first);
    const lastDay = getDay(last);
    const ofMonth = firstDay === lastDay ? String(lastDay) : `${firstDay}–${lastDay}`;
    return { name: `${ofMonth} ${month}`, lines: [ofMonth, month] };
  }
  const isLong = days > 100;
  const nameOf = (date: string) =>
    isLong ? `${shortMonthText(texts, date)} ${getYear(date)}` : shortDayText(texts, date);
  return {
    name: `${nameOf(first)} – ${nameOf(last)}`,
    lines: isLong ? [month, `${getYear(first)} –`] : [String(getDay(first)), `${month} –`],
  };
}
