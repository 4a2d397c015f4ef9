/*
 * Checks the blocks of the chart against logs with a known number of plays. The first test crosses
 * each kind of period with four lengths of log and looks at totals, lengths and gaps; the second
 * pins down undated and future plays. The fixed `now` makes the results independent of the day on
 * which they run.
 */
import { expect, test } from 'vitest';
import { addDays, daysBetween, getDateStringDB, UNDATED, wholeDays } from '#/extensions/date_time';
import { sum } from '#/extensions/list';
import { PlayRange } from '#/models/enumerations';
import { PlayRangeState } from '#/models/play_range_state';
import { countByBlock } from '#/ui/widgets/statistics/viewmodels/count_by_block';

const now = '2024-03-10 12:00:00';

/** Two plays on each of the days up to today, at its very beginning and at its end. */
const logOf = (days: number) =>
  Array.from({ length: days }, (_, ago) => getDateStringDB(addDays(now, -ago))).flatMap(day => [
    { playDate: day, quantity: 1 },
    { playDate: `${day} 23:59:59`, quantity: 2 },
  ]);

const daysOf = ({ firstDay, lastDay }: { firstDay: string; lastDay: string }) =>
  daysBetween(firstDay, lastDay) + 1;

test.each(
  PlayRange.flatMap(playRange => [1, 2, 100, 3653].map(days => [playRange, days] as const)),
)('the bars of %s are equally long and hold every play, in a log of %d days', (playRange, days) => {
  const range = {
    playRange,
    fromDay: '2024-01-30',
    fromToDay1: '2023-12-30',
    fromToDay2: '2024-01-29',
  };
  const [first, last] = PlayRangeState.getDays(range, now);
  const [start, end] = first === null ? ['', '~'] : wholeDays(first, last);
  const rows = logOf(days).filter(({ playDate }) => start <= playDate && playDate <= end);
  const bars = countByBlock(range, rows, null, now);
  // Each day has two rows, with quantities 1 and 2, so 200 rows stand for 300 plays.
  expect(sum(bars.map(({ infoPlayer }) => infoPlayer.playsCount))).toBe(3 * (rows.length / 2));

  const lengths = bars.map(daysOf);
  const isOfChosenDays = ['ALL', 'FROM_DAY', 'FROM_TO_DAY'].includes(playRange);
  // One day of difference is allowed where the length is arbitrary: 3653 days divide by none of 6,
  // 5 and 7, and become six bars of 608 or 609 days.
  expect(Math.max(...lengths) - Math.min(...lengths)).toBeLessThanOrEqual(Number(isOfChosenDays));
  for (const [i, bar] of bars.slice(1).entries()) {
    expect(daysBetween(bars[i]?.lastDay ?? '', bar.firstDay)).toBe(1);
  }
  expect(sum(lengths)).toBe(first === null ? days : daysBetween(first, last) + 1);
});

test('plays without a day have a bar of their own, and those to come are in the last one', () => {
  // From 8 to 11 March there are four days, hence four bars, with the undated one in front.
  // Nothing was played on the 9th and 10th, which gives the two zeros.
  const dates = [UNDATED, '2024-03-08 20:00:00', '2024-03-11 20:00:00'];
  const rows = dates.map(playDate => ({ playDate, quantity: 1, winner: 1 }));
  const range = { ...PlayRangeState.init(), playRange: 'ALL' } as const;
  expect(countByBlock(range, rows, null, now).map(({ infoPlayer }) => infoPlayer.playsWin)).toEqual(
    [1, 1, 0, 0, 1],
  );
});
