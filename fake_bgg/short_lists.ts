import type { World } from './world';

/** The service may answer a list with a part of it, or with nothing, and a success all the same. */
export type ShortLists = {
  /** How many more lists are short. */
  answers: number;
  /** Which of them; null: any. */
  readonly of: 'collection' | 'plays' | null;
  /** How many entries are left of each. */
  readonly keep: number;
  /** The total that goes with a list still counts what is missing. */
  readonly isCounted: boolean;
};

export function shorten<Item>(
  { shortLists }: World,
  of: 'collection' | 'plays',
  list: readonly Item[],
) {
  const isMeant = shortLists && (shortLists.of ?? of) === of;
  if (!isMeant || shortLists.answers <= 0) return { shown: list, total: list.length };
  shortLists.answers--;
  const shown = list.slice(0, shortLists.keep);
  return { shown, total: shortLists.isCounted ? list.length : shown.length };
}
