import { useState } from 'react';
import type { Close } from '#/app/dialog';
import { useAskBeforeLeaving } from '#/ui/widgets/dialog/use_ask_before_leaving';

type Item = Readonly<{ id: unknown }>;

/**
 * The ticked items of a sheet. The caller gets them once, after OK and only if they have changed. Leaving in
 * another way asks first, and then changes nothing. The result has the order of the given items.
 */
export function useSelection<I extends Item>(
  close: Close<readonly I[]>,
  order: (a: I, b: I) => number,
  /** The items that are ticked at first. */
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
