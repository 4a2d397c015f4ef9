import type { UnknownAction } from 'redux';
import { type AppStore, ownerOf } from '#/store/page_store';
import { together } from '#/store/together';

/** All changes are shown together; the first one names the list. */
export type Show = (...changes: readonly [UnknownAction, ...UnknownAction[]]) => void;

let started = 0;
const lastShown = new WeakMap<AppStore, Map<string, number>>();

/**
 * Call it before asking, and use the result for the answer: an answer that arrives after one to a later
 * question about the same list is dropped.
 */
export function latest(store: AppStore): Show {
  const number = ++started;
  return (...changes) => {
    const [{ type }] = changes;
    const owner = ownerOf(store, type);
    const shown = lastShown.get(owner) ?? new Map<string, number>();
    if (number < (shown.get(type) ?? 0)) return;
    lastShown.set(owner, shown.set(type, number));
    store.dispatch(together(...changes));
  };
}
