import {
  daysBetween,
  dayText,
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
  // A longer bar has both ends in its name, even if it is just one month: the bars beside it need them.
  if (days < 28 && getMonth(first) === getMonth(last)) {
    const firstDay = dayText(texts, first);
    const ofMonth = isSameDay(first, last) ? firstDay : `${firstDay}–${getDay(last)}`;
    return { name: `${ofMonth} ${month}`, lines: [ofMonth, month] };
  }
  const isLong = days > 100;
  const nameOf = (date: string) =>
    isLong ? `${shortMonthText(texts, date)} ${getYear(date)}` : shortDayText(texts, date);
  return {
    name: `${nameOf(first)} – ${nameOf(last)}`,
    lines: isLong ? [month, `${getYear(first)} –`] : [dayText(texts, first), `${month} –`],
  };
}
