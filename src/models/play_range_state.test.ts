import { expect, test } from 'vitest';
import type { PlayRange } from '#/models/enumerations';
import { PlayRangeState } from '#/models/play_range_state';

const range = (playRange: PlayRange, dates: Partial<PlayRangeState> = {}) => ({
  ...PlayRangeState.init(),
  playRange,
  ...dates,
});

const fromTo = { fromToDay1: '2024-01-02 00:00:00', fromToDay2: '2024-01-05 00:00:00' };

test.each([
  [range('ALL'), [null, null]],
  [range('YEAR_1'), ['2023-06-02', '2024-05-31 23:59:59']],
  // As many days as it says, of which today is the last.
  [range('WEEK_1'), ['2024-05-25', '2024-05-31 23:59:59']],
  [range('FROM_DAY', { fromDay: '2024-01-02 00:00:00' }), ['2024-01-02', '2024-05-31 23:59:59']],
  // The evening of the last day belongs to the period.
  [range('FROM_TO_DAY', fromTo), ['2024-01-02', '2024-01-05 23:59:59']],
  // A saved period may have lost a date that could not be read.
  [range('FROM_DAY'), [null, null]],
])('the days of %o', (period, days) => {
  expect(PlayRangeState.getDays(period, '2024-05-31 18:00:00')).toEqual(days);
});
