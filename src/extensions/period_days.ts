import {
  addDays,
  daysBetween,
  getDateStringDB,
  now,
  time000,
  UNDATED,
  wholeDays,
} from '#/extensions/date_time';
import type { PlayRangeState, RangeBlock } from '#/models/play_range_state';

const days = { YEAR_1: 365, MONTHS_6: 180, MONTHS_3: 90, MONTHS_1: 30, DAYS_15: 15, WEEK_1: 7 };

type Days = readonly [first: string, last: string];

/**
 * The first and the last day of a period, both whole; null for the whole log. Whatever is counted or
 * listed for a period asks here, so that it is the same period everywhere.
 */
export function getPeriodDays(
  { playRange, fromDay, fromToDay1, fromToDay2 }: PlayRangeState,
  current = now(),
): Days | readonly [null, null] {
  const from = (first: string | null, last: string | null = null) =>
    first === null ? ([null, null] as const) : wholeDays(first, last ?? current);
  switch (playRange) {
    case 'ALL':
      return [null, null];
    case 'FROM_DAY':
      return from(fromDay);
    case 'FROM_TO_DAY':
      // A saved period may have lost a date that could not be read.
      return from(fromToDay1 ?? (fromToDay2 && UNDATED), fromToDay2);
    default:
      // "The last 7 days" are today and the six before it.
      return from(addDays(current, 1 - days[playRange]));
  }
}

/**
 * The points of a chart from one day to another, oldest first. They are equally long, as nobody could
 * compare them otherwise; where that is impossible, some are a day longer.
 */
export function cutIntoBlocks(first: string, last: string): RangeBlock[] {
  const total = daysBetween(time000(first), time000(last)) + 1;
  const count = total <= 7 ? total : ([6, 5, 7].find(parts => total % parts === 0) ?? 6);
  const dayAt = (days: number) => getDateStringDB(addDays(first, days));
  const startOf = (block: number) => Math.round((block * total) / count);
  return Array.from({ length: count }, (_, i) => [dayAt(startOf(i)), dayAt(startOf(i + 1) - 1)]);
}
