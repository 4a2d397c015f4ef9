import {
  addDays,
  addMonths,
  daysBetween,
  firstDayMonth,
  getDay,
  lastDayMonth,
  lastly,
  middleDayMonth,
  now,
  time000,
  wholeDays,
} from '#/extensions/date_time';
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

/** The first and the last day of one point of a chart. */
export type RangeBlock = readonly [firstDay: string, lastDay: string];

export const PlayRangeState = {
  init: (): PlayRangeState => ({
    playRange: 'MONTHS_6',
    fromDay: null,
    fromToDay1: null,
    fromToDay2: null,
  }),

  /** The bounds of the period; null where it is open. */
  getRange(
    { playRange, fromDay, fromToDay1, fromToDay2 }: PlayRangeState,
    current = now(),
  ): readonly [start: string | null, end: string | null] {
    switch (playRange) {
      case 'ALL':
        return [null, null];
      case 'FROM_DAY':
        return [fromDay, current];
      case 'FROM_TO_DAY':
        // The chosen day is stored as its start, but its plays belong to the period.
        return [fromToDay1, fromToDay2 && lastly(fromToDay2)];
      default:
        return [addDays(current, -days[playRange]), current];
    }
  },

  /** The same in whole days: a day on which the period begins or ends belongs to it. */
  getDays(
    range: PlayRangeState,
    current = now(),
  ): readonly [first: string, last: string] | readonly [null, null] {
    const [start, end] = PlayRangeState.getRange(range, current);
    return start === null ? [null, null] : wholeDays(start, end ?? current);
  },

  /** The period cut into the points of a chart, oldest first. */
  getRangeBlocks(range: PlayRangeState, current = now()): RangeBlock[] {
    switch (range.playRange) {
      case 'ALL':
      case 'YEAR_1':
        return monthBlocks(current, [12, 11], [10, 9], [8, 7], [6, 5], [4, 3], [2, 0]);
      case 'MONTHS_6':
        return monthBlocks(current, [6, 6], [5, 5], [4, 4], [3, 3], [2, 2], [1, 1], [0, 0]);
      case 'MONTHS_3':
        return halfMonthBlocks(current);
      case 'MONTHS_1':
        return dayBlocks(current, [30, 26], [25, 21], [20, 16], [15, 11], [10, 6], [5, 0]);
      case 'DAYS_15':
        return dayBlocks(current, [14, 13], [12, 11], [10, 9], [8, 7], [6, 5], [4, 3], [2, 0]);
      case 'WEEK_1':
        return dayBlocks(current, [6, 6], [5, 5], [4, 4], [3, 3], [2, 2], [1, 1], [0, 0]);
      case 'FROM_DAY':
        return sevenBlocks(range.fromDay ?? current, current);
      case 'FROM_TO_DAY': {
        const end = range.fromToDay2 ?? current;
        return sevenBlocks(range.fromToDay1 ?? end, end);
      }
    }
  },
};

const days = { YEAR_1: 365, MONTHS_6: 180, MONTHS_3: 90, MONTHS_1: 30, DAYS_15: 15, WEEK_1: 7 };

/** How long ago a block begins and ends, in months or days. */
type Ago = readonly [first: number, last: number];

const monthBlocks = (current: string, ...blocks: Ago[]): RangeBlock[] =>
  blocks.map(([first, last]) => [
    firstDayMonth(addMonths(current, -first)),
    lastDayMonth(addMonths(current, -last)),
  ]);

const dayBlocks = (current: string, ...blocks: Ago[]): RangeBlock[] =>
  blocks.map(([first, last]) => [addDays(current, -first), addDays(current, -last)]);

/** Six half months up to today's. */
function halfMonthBlocks(current: string): RangeBlock[] {
  const halves = [3, 2, 1, 0].flatMap((monthsAgo): RangeBlock[] => {
    const day = addMonths(current, -monthsAgo);
    return [
      [firstDayMonth(day), middleDayMonth(day)],
      [middleDayMonth(day), lastDayMonth(day)],
    ];
  });
  return getDay(current) < 15 ? halves.slice(1, 7) : halves.slice(2);
}

/** Seven blocks of equal length that end with `end` and reach back to `start` or before it. */
function sevenBlocks(start: string, end: string): RangeBlock[] {
  const total = daysBetween(time000(start), end);
  const length = Math.max(1, Math.trunc(total / 6), Math.ceil(total / 7));
  return dayBlocks(
    end,
    ...[7, 6, 5, 4, 3, 2].map((block): Ago => [block * length, (block - 1) * length + 1]),
    [length, 0],
  );
}
