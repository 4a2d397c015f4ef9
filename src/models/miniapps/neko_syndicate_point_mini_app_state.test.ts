/*
 * Checks the total of a score sheet by changing a few fields of an empty one. The spread of the
 * empty level matters, as a missing count would turn the sum into NaN.
 */
import { expect, test } from 'vitest';
import { NekoSyndicatePointPlayerMiniAppState } from '#/models/miniapps/neko_syndicate_point_mini_app_state';

test('levels count by their weight, and what is left over costs points', () => {
  const empty = NekoSyndicatePointPlayerMiniAppState.init(1);
  const total = (values: Partial<NekoSyndicatePointPlayerMiniAppState>) =>
    NekoSyndicatePointPlayerMiniAppState.total({ ...empty, ...values });
  expect(total({})).toBe(0);
  // 4 × (3 + 2 - 2 × 1) = 12.
  expect(
    total({ level1: { ...empty.level1, byDeliver: 3, completedCard: 2, sushiNoDeliver: 1 } }),
  ).toBe(12);
  // 1 × (-2 × 5) - 1 = -11: totals may fall below zero.
  expect(total({ level4: { ...empty.level4, emptyCard: 5 }, mission2: -1 })).toBe(-11);
  // 3 × (-2 × 1) + 2 × 5 = 4.
  expect(
    total({
      level2: { ...empty.level2, cardAnyDeliver: 1 },
      level3: { ...empty.level3, byDeliver: 5 },
    }),
  ).toBe(4);
});
