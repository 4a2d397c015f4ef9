/**
 * Dates are local text, "yyyy-MM-dd HH:mm:ss" or "yyyy-MM-dd", and every operation here takes
 * either form. A result is always a date-time; `getDateStringDB` cuts it to its day. Working on
 * wall-clock time keeps a day a day when the clocks change. Texts from outside are not safe to
 * pass in: `getDateTime` of `string.ts` reads them.
 */
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';

const minute = 60_000;
const day = 24 * 60 * minute;

/** Reads wall-clock time as UTC, where clocks never change. */
const read = (date: string) => new Date(`${getStringDB(date).replace(' ', 'T')}Z`);

const write = (date: Date) => date.toISOString().slice(0, 19).replace('T', ' ');

const toLocal = (date: Date) => write(new Date(date.getTime() - date.getTimezoneOffset() * minute));

export const now = (): string => toLocal(new Date());

const iso8601 =
  /^(\d{4})-?(\d\d)-?(\d\d)(?:[T ](\d\d)(?::?(\d\d)(?::?(\d\d)(?:[.,]\d+)?)?)?(?:(Z)|([+-]\d\d)(?::?(\d\d))?)?)?$/i;

/**
 * The usual forms of stored dates: plays from BGG have no time. All months have these days, so they need no
 * further check, and there are thousands to read.
 */
const stored =
  /^\d{4}-(?:0[1-9]|1[0-2])-(?:0[1-9]|1\d|2[0-8])(?: (?:[01]\d|2[0-3]):[0-5]\d:[0-5]\d)?$/;

/**
 * The local date-time that an ISO 8601 text denotes; a time with a zone becomes local time.
 * Raises an error for any other text.
 */
export function parseISO(text: string): string {
  if (stored.test(text)) return getStringDB(text);
  const [, year, month, day, hours = '00', minutes = '00', seconds = '00', utc, east, eastMinutes] =
    iso8601.exec(text) ?? [];
  const date = `${year}-${month}-${day} ${hours}:${minutes}:${seconds}`;
  // JavaScript reads 30 February as 1 March.
  if (write(read(date)) !== date) throw new RangeError('This text is no date');
  if (!utc && !east) return date;
  const zone = east ? `${east}:${eastMinutes ?? '00'}` : 'Z';
  return toLocal(new Date(date.replace(' ', 'T') + zone));
}

// The forms that are stored.

export const getDateStringDB = (date: string): string => date.slice(0, 10);

export const getStringDB = (date: string): string =>
  date.length === 10 ? `${date} 00:00:00` : date;

/** The date of plays without a known day: every play needs one to be sorted by. */
export const UNDATED = '1970-01-01 00:00:00';

/** Old logs and BGG have dates such as "0000-00-00" or "2016-05-00", which no calendar could show. */
export function readOddDate(text: string): string | null {
  try {
    return parseISO(text);
  } catch {
    return null;
  }
}

export function readPlayDate(text: string): string {
  const date = readOddDate(text) ?? UNDATED;
  return text === getDateStringDB(date) ? text : date;
}

/**
 * The day that a text of `getDateStringLang` means in any language. "05/12/2024" is in May or in December, so it
 * gives null, as does a text that is no day.
 */
export function readDayOfAnyLanguage(text: string): string | null {
  const [, first, sign, second, year] = /^(\d\d)([./-])(\d\d)\2(\d{4})$/.exec(text) ?? [];
  const american = sign === '/' ? [`${year}-${first}-${second}`] : [];
  const days = [`${year}-${second}-${first}`, ...american].filter(day => readOddDate(day));
  const [day = null, ...others] = new Set(days);
  return others.length === 0 ? day : null;
}

// Calculation.

export const addDays = (date: string, days: number): string =>
  write(new Date(read(date).getTime() + days * day));

/** A day that the new month lacks becomes its last one: a month after 31 January is 28 February. */
export function addMonths(date: string, months: number): string {
  const moved = read(date);
  const dayOfMonth = moved.getUTCDate();
  moved.setUTCMonth(moved.getUTCMonth() + months);
  if (moved.getUTCDate() !== dayOfMonth) moved.setUTCDate(0);
  return write(moved);
}

/** The whole days from one moment to another, negative when `end` is the earlier one. */
export const daysBetween = (start: string, end: string): number =>
  // Adding 0 spares callers a "-0".
  Math.trunc((read(end).getTime() - read(start).getTime()) / day) + 0;

/** The whole minutes that have really passed, also in a night in which the clocks change. */
export const minutesSince = (start: string): number =>
  Math.floor((Date.now() - new Date(getStringDB(start).replace(' ', 'T')).getTime()) / minute);

/**
 * A point in time that is compared with the clock later. Local time would jump with summer time, and on
 * a journey.
 */
export const pointInTime = (minutesAgo = 0): string =>
  new Date(Date.now() - minutesAgo * minute).toISOString();

/** 1 is Monday, 7 is Sunday. */
export const weekday = (date: string): number => read(date).getUTCDay() || 7;

export const getYear = (date: string): number => Number(date.slice(0, 4));
export const getMonth = (date: string): number => Number(date.slice(5, 7));
export const getDay = (date: string): number => Number(date.slice(8, 10));

/** The start of the day. */
export const time000 = (date: string): string => `${getDateStringDB(date)} 00:00:00`;

/** The end of the day. */
export const lastly = (date: string): string => `${getDateStringDB(date)} 23:59:59`;

/** The end of the previous day. */
export const early = (date: string): string => lastly(addDays(date, -1));

/** The first and the last stored date from one day to another, both whole. */
export const wholeDays = (start: string, end: string): readonly [first: string, last: string] => [
  // A play without a time of day sorts before its day's midnight.
  getDateStringDB(start),
  lastly(end),
];

/** The day of `date` with the time of day of `other`. */
export const time = (date: string, other: string): string =>
  getDateStringDB(date) + getStringDB(other).slice(10);

export const firstDayMonth = (date: string): string => `${date.slice(0, 7)}-01 00:00:00`;
export const lastDayMonth = (date: string): string => early(addMonths(firstDayMonth(date), 1));
export const firstDayYear = (date: string): string => `${date.slice(0, 4)}-01-01 00:00:00`;

/** The same day some months earlier, at its start. */
export const prevMonth = (date: string, numberOfMonth = 1): string =>
  addMonths(time000(date), -numberOfMonth);

/** The Monday 1 to 7 days later, at the same time of day. */
export const firstNextMonday = (date: string): string => addDays(date, 8 - weekday(date));

/** The latest such weekday, which may be the day itself, at the same time of day. */
export const lastWeekday = (date: string, day: number): string =>
  addDays(date, -((weekday(date) - day + 7) % 7));

/** The latest Friday and the latest Sunday. On a Friday or Saturday the Sunday is the earlier one. */
export const lastWeekend = (date: string): readonly [friday: string, sunday: string] => [
  lastWeekday(date, 5),
  lastWeekday(date, 7),
];

type Period = readonly [first: string | null, last: string | null];

/**
 * A period whose first or last day was chosen anew. That day stays: if the other one is now on the wrong
 * side of it, the whole period moves.
 */
export function withPeriodDay([first, last]: Period, which: 'first' | 'last', day: string): Period {
  const [start, end] = which === 'first' ? [day, last] : [first, day];
  if (start === null || end === null || getDateStringDB(start) <= getDateStringDB(end)) {
    return [start, end];
  }
  // Nothing keeps the user from beginning with the later day.
  if (first === null || last === null) return [end, start];
  const length = daysBetween(time000(first), time000(last));
  return which === 'first'
    ? [day, getDateStringDB(addDays(day, length))]
    : [getDateStringDB(addDays(day, -length)), day];
}

// Questions about a day.

export const isSameDay = (date: string, other: string): boolean =>
  getDateStringDB(date) === getDateStringDB(other);

export const isToday = (date: string, current = now()): boolean => isSameDay(date, current);

export const isYesterday = (date: string, current = now()): boolean =>
  isSameDay(date, addDays(current, -1));

export const isMonday = (date: string): boolean => weekday(date) === 1;

/** 21 to 25 December, but not the very first moment. */
export const isChristmas = (date: string): boolean =>
  date.slice(5) > '12-21 00:00:00' && date.slice(5) < '12-26';

/** 28 to 31 October, but not the very first moment. */
export const isHalloween = (date: string): boolean =>
  date.slice(5) > '10-28 00:00:00' && date.slice(5) < '11-01';

export const isMonthFirstDays = (date: string): boolean => getDay(date) <= 3;

export const isYearFirstDays = (date: string): boolean =>
  getMonth(date) === 1 && isMonthFirstDays(date);

// The forms that are shown. Only American English puts the month first and has a 12-hour clock.

/** A day in the manner of a language, by the `Intl` options for its parts. */
function formatDay(date: string, lang: string, options: Intl.DateTimeFormatOptions): string {
  const key = lang + JSON.stringify(options);
  const format = formats.get(key) ?? new Intl.DateTimeFormat(lang, { ...options, timeZone: 'UTC' });
  formats.set(key, format);
  return countFirst(lang, format.format(Date.UTC(getYear(date), getMonth(date) - 1, getDay(date))));
}

/** French counts the first day of a month, as in "1er janvier", and `Intl` does not. */
const countFirst = (lang: string, day: string): string =>
  lang === 'fr' ? day.replace(/^1\b/, '1er') : day;

/** Making one takes far longer than using it. */
const formats = new Map<string, Intl.DateTimeFormat>();

export function getDateStringLang(date: string, lang: string): string {
  const [year, month, day] = getDateStringDB(date).split('-');
  if (lang === 'en') return `${month}/${day}/${year}`;
  return formatDay(date, lang, { day: '2-digit', month: '2-digit', year: 'numeric' });
}

export function getTimeStringLang(date: string, lang: string): string {
  const hoursAndMinutes = getStringDB(date).slice(11, 16);
  if (lang !== 'en') return hoursAndMinutes;
  const hour = Number(hoursAndMinutes.slice(0, 2));
  const shownHour = String(hour % 12 || 12).padStart(2, '0');
  return `${shownHour}${hoursAndMinutes.slice(2)} ${hour < 12 ? 'AM' : 'PM'}`;
}

// The forms that are read like speech: "today", "March 7, 2024", "7 de marzo".

export const monthText = (texts: BoardGamesLocalizations, date: string): string =>
  texts.text(`month_${getMonth(date)}` as TextKey);

/** "Jul", for narrow places. */
export const shortMonthText = ({ lang }: BoardGamesLocalizations, date: string): string =>
  formatDay(date, lang, { month: 'short' }).replace('.', '');

/** The "31" of "31 Jul". */
export const dayText = ({ lang }: BoardGamesLocalizations, date: string): string =>
  countFirst(lang, String(getDay(date)));

/** "Jul 31", or "31 Jul". */
export function shortDayText(texts: BoardGamesLocalizations, date: string): string {
  // The first screen shows such days, and loading `Intl` would delay it.
  const key = `short_day_month_${getMonth(date)}` as TextKey;
  const short = texts.replaceText(key, '0', dayText(texts, date));
  const isEnglishOutsideAmerica = texts.lang.startsWith('en-');
  return isEnglishOutsideAmerica ? short.split(' ').reverse().join(' ') : short;
}

/** "Mon" for 1 to "Sun" for 7, and "Mon" again for 8: a week may begin on any day. */
export const weekdayText = ({ lang }: BoardGamesLocalizations, day: number): string =>
  // January 2024 began on a Monday.
  formatDay(addDays('2024-01-01', day - 1), lang, { weekday: 'short' });

/** "Today" or "Yesterday"; null for all other days. */
export const relativeDay = (
  texts: BoardGamesLocalizations,
  date: string,
  current = now(),
): string | null => {
  if (isToday(date, current)) return texts.text('today');
  return isYesterday(date, current) ? texts.text('yesterday') : null;
};

const dayAndMonth = (texts: BoardGamesLocalizations, date: string): string =>
  formatDay(date, texts.lang, { day: 'numeric', month: 'long' });

const dayMonthAndYear = (
  { lang }: BoardGamesLocalizations,
  date: string,
  month: 'long' | 'short',
): string => formatDay(date, lang, { day: 'numeric', month, year: 'numeric' });

export function getHumanDateStringLang(
  texts: BoardGamesLocalizations,
  date: string,
  { addYear = true, useToday = true } = {},
  current = now(),
): string {
  if (isSameDay(date, UNDATED)) return texts.text('no_date');
  const relative = useToday ? relativeDay(texts, date, current) : null;
  return relative ?? (addYear ? dayMonthAndYear(texts, date, 'long') : dayAndMonth(texts, date));
}

/** Midnight stands for a play without a time of day, so it is not shown. */
export function getHumanDateTimeStringLang(
  texts: BoardGamesLocalizations,
  date: string,
  current = now(),
): string {
  const day = getHumanDateStringLang(texts, date, {}, current);
  return getStringDB(date) === time000(date)
    ? day
    : `${day} - ${getTimeStringLang(date, texts.lang)}`;
}

/** With a shortened month, for narrow places. */
export function getHumanMinimalDateStringLang(
  texts: BoardGamesLocalizations,
  date: string,
  { addYearWhenIsNecessary = false } = {},
): string {
  if (isSameDay(date, UNDATED)) return texts.text('no_date');
  const relative = relativeDay(texts, date);
  if (relative !== null) return relative;
  const showsYear = addYearWhenIsNecessary && getYear(date) !== getYear(now());
  if (showsYear) return dayMonthAndYear(texts, date, 'short');
  return shortDayText(texts, date);
}
