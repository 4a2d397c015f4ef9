import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';

/** One rolling column of a time of day. Times are "yyyy-MM-dd HH:mm:ss". */
export type TimeColumn = Readonly<{
  label: string;
  values: readonly string[];
  /** After the last value comes the first one again. */
  endless: boolean;
  /** The position of the time's value. */
  read: (time: string) => number;
  /** The time with the value at a position. */
  write: (time: string, index: number) => string;
}>;

const twoDigits = (value: number) => String(value).padStart(2, '0');
const numbers = (count: number) => Array.from({ length: count }, (_, value) => twoDigits(value));

const hours24 = numbers(24);
const hours12 = ['12', ...numbers(12).slice(1)];
const minutes = numbers(60);
const halves = ['AM', 'PM'];

const hour = (time: string) => Number(time.slice(11, 13));
const withHour = (time: string, value: number) =>
  time.slice(0, 11) + twoDigits(value) + time.slice(13);
const isAfternoon = (time: string) => hour(time) >= 12;

/** Only American English has a 12-hour clock, as in the times that the application shows. */
export function timeColumns(texts: BoardGamesLocalizations): readonly TimeColumn[] {
  const minuteColumn: TimeColumn = {
    label: texts.text('minutes'),
    values: minutes,
    endless: true,
    read: time => Number(time.slice(14, 16)),
    write: (time, index) => time.slice(0, 14) + twoDigits(index) + time.slice(16),
  };
  const hourColumn = { label: texts.text('hours'), endless: true };
  if (texts.lang !== 'en') {
    return [{ ...hourColumn, values: hours24, read: hour, write: withHour }, minuteColumn];
  }
  return [
    {
      ...hourColumn,
      values: hours12,
      read: time => hour(time) % 12,
      write: (time, index) => withHour(time, index + (isAfternoon(time) ? 12 : 0)),
    },
    minuteColumn,
    {
      label: halves.join(' / '),
      values: halves,
      endless: false,
      read: time => Number(isAfternoon(time)),
      write: (time, index) => withHour(time, (hour(time) % 12) + 12 * index),
    },
  ];
}

/** The position that typed digits or a letter lead to, or -1. */
export const indexOfTyped = (values: readonly string[], typed: string): number =>
  values.findIndex(
    value => value === typed.padStart(2, '0') || value === `${typed.toUpperCase()}M`,
  );
