import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { PlayRangeState } from '#/models/play_range_state';
import { getBlockLabel } from '#/ui/widgets/statistics/block_label';

test.each([
  ['MONTHS_6', null, ['Sep', '2023'], ['Mar', '2024']],
  ['YEAR_1', null, ['Mar–Apr', '2023'], ['Jan–Mar', '2024']],
  ['MONTHS_1', null, ['9–13', 'Feb'], ['5–10', 'Mar']],
  ['WEEK_1', null, ['4', 'Mar'], ['10', 'Mar']],
  ['FROM_DAY', '2022-01-01', ['Aug–Jan', '2022'], ['Oct–Mar', '2024']],
] as const)(
  'the bars of %s say which days or months they are',
  async (playRange, fromDay, first, last) => {
    const { texts } = await testApp();
    const range = { ...PlayRangeState.init(), playRange, fromDay };
    const labels = PlayRangeState.getRangeBlocks(range, '2024-03-10 12:00:00').map(block =>
      getBlockLabel(texts, block),
    );
    expect(labels[0]).toEqual(first);
    expect(labels.at(-1)).toEqual(last);
  },
);
