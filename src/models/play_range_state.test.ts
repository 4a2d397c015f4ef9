import { expect, test } from 'vitest';
import { addDays, getDateStringDB } from '#/extensions/date_time';
import type { PlayRange } from '#/models/enumerations';
import { PlayRangeState } from '#/models/play_range_state';

const now = '2024-05-31 18:00:00';
const range = (playRange: PlayRange, dates: Partial<PlayRangeState> = {}) => ({
  ...PlayRangeState.init(),
  playRange,
  ...dates,
});

test.each([
  [range('ALL'), [null, null]],
  [range('YEAR_1'), ['2023-06-01 18:00:00', now]],
  [range('WEEK_1'), ['2024-05-24 18:00:00', now]],
  [range('FROM_DAY', { fromDay: '2024-01-02 00:00:00' }), ['2024-01-02 00:00:00', now]],
  // The evening of the last day belongs to the period.
  [
    range('FROM_TO_DAY', { fromToDay1: '2024-01-02 00:00:00', fromToDay2: '2024-01-05 00:00:00' }),
    ['2024-01-02 00:00:00', '2024-01-05 23:59:59'],
  ],
])('bounds of %o', (period, bounds) => {
  expect(PlayRangeState.getRange(period, now)).toEqual(bounds);
});

const blocks = (period: PlayRangeState, current = now) =>
  PlayRangeState.getRangeBlocks(period, current).map(block =>
    block.map(day => day.slice(2, 10)).join(' to '),
  );

test('months are whole ones, also on a day that other months lack', () => {
  expect(blocks(range('YEAR_1'))).toEqual([
    '23-05-01 to 23-06-30',
    '23-07-01 to 23-08-31',
    '23-09-01 to 23-10-31',
    '23-11-01 to 23-12-31',
    '24-01-01 to 24-02-29',
    '24-03-01 to 24-05-31',
  ]);
  expect(blocks(range('MONTHS_6')).slice(0, 4)).toEqual([
    '23-11-01 to 23-11-30',
    '23-12-01 to 23-12-31',
    '24-01-01 to 24-01-31',
    '24-02-01 to 24-02-29',
  ]);
});

test.each([
  ['2024-05-14 12:00:00', '24-02-15 to 24-02-29', '24-05-01 to 24-05-15'],
  ['2024-05-15 12:00:00', '24-03-01 to 24-03-15', '24-05-15 to 24-05-31'],
])('on %s the half months run from %s until %s', (current, first, last) => {
  const halves = blocks(range('MONTHS_3'), current);
  expect([halves.length, halves[0], halves.at(-1)]).toEqual([6, first, last]);
});

test('blocks of days join, and leave out no day of the period', () => {
  const since = (days: number) => range('FROM_DAY', { fromDay: addDays(now, -days) });
  const periods = [range('MONTHS_1'), range('DAYS_15'), range('WEEK_1')];
  for (let days = 0; days <= 60; days++) periods.push(since(days));

  for (const period of periods) {
    const days = PlayRangeState.getRangeBlocks(period, now).map(block =>
      block.map(getDateStringDB),
    );
    const gaps = days.slice(1).filter(([firstDay], index) => {
      const dayBefore = days[index]?.[1] ?? '';
      return firstDay !== getDateStringDB(addDays(dayBefore, 1));
    });
    expect(gaps, JSON.stringify(period)).toEqual([]);
    expect(days.at(-1)?.[1]).toBe('2024-05-31');
    const [firstDay = ''] = days[0] ?? [];
    expect(firstDay <= (period.fromDay ?? firstDay), JSON.stringify(period)).toBe(true);
  }
});
