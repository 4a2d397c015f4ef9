import { addDays, now, UNDATED, wholeDays } from '#/extensions/date_time';
import type { PlayRange } from '#/models/enumerations';

/** The period that a list of plays or a page of statistics covers. */
export type PlayRangeState = Readonly<{
  playRange: PlayRange;
  /** For `FROM_DAY`. */
  fromDay: string | null;
  /** For `FROM_TO_DAY`. */
  fromToDay1: string | null;
  fromToDay2: string | null;
}>;

const days = { YEAR_1: 365, MONTHS_6: 180, MONTHS_3: 90, MONTHS_1: 30, DAYS_15: 15, WEEK_1: 7 };

/** From one day to another, both whole. */
export type Days = readonly [first: string, last: string];

export const PlayRangeState = {
  init: (): PlayRangeState => ({
    playRange: 'MONTHS_6',
    fromDay: null,
    fromToDay1: null,
    fromToDay2: null,
  }),

  /**
   * The first and the last day of a period; null for the whole log. Every list and every count of a period
   * uses this function.
   */
  getDays(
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
  },
};
