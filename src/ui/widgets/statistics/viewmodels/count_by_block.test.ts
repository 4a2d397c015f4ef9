import { expect, test } from 'vitest';
import { PlayRangeState } from '#/models/play_range_state';
import { countByBlock } from '#/ui/widgets/statistics/viewmodels/count_by_block';

test('each play of the last months counts in one bar, also on the days where two bars meet', () => {
  const range = { ...PlayRangeState.init(), playRange: 'MONTHS_3' } as const;
  const blocks = PlayRangeState.getRangeBlocks(range, '2024-03-20 12:00:00');
  const days = ['2024-01-01', '2024-02-15 18:00:00', '2024-03-15', '2024-03-31 23:59:59'];
  const rows = days.map(playDate => ({ playDate, quantity: 2, winner: 1 }));
  const counts = countByBlock(blocks, rows).map(({ infoPlayer }) => infoPlayer.playsCount);
  expect(counts).toEqual([2, 0, 2, 0, 2, 2]);
});
