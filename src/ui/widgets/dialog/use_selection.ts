import { useState } from 'react';
import type { Close } from '#/app/dialog';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';

type Item = Readonly<{ id: unknown }>;

/**
 * What is ticked in a sheet. Whoever opened it hears of it once, after OK and only if it has changed:
 * whoever leaves in another way is asked, and then nothing changes. The result stands in the given order.
 */
export function useSelection<I extends Item>(
  close: Close<readonly I[]>,
  order: (a: I, b: I) => number,
  /** What the caller has. */
  before: readonly I[] = [],
) {
  const [changed, setChanged] = useState<readonly I[] | null>(null);
  const selected = changed ?? before;
  const has = (items: readonly I[], item: I) => items.some(({ id }) => id === item.id);
  const isSame = selected.length === before.length && selected.every(item => has(before, item));
  useAskBeforeLeaving(!isSame);
  return {
    selected,
    isSelected: (item: I) => has(selected, item),

    toggle: (item: I) =>
      setChanged(last => {
        const now = last ?? before;
        return has(now, item) ? now.filter(({ id }) => id !== item.id) : [...now, item];
      }),

    confirm(): void {
      if (isSame) close();
      else close(selected.toSorted(order));
    },
  };
}
