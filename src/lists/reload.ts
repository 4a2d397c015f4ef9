import type { PayloadAction } from '@reduxjs/toolkit';
import type { Services } from '#/modules/services';
import { type AppStore, ownerOf } from '#/store/page_store';

let started = 0;
const lastShown = new WeakMap<AppStore, Map<string, number>>();

/**
 * Reads something and dispatches what `actions` make of it; the first one names the list. Two
 * reloads of one list may overlap, as after two quick changes of a filter: an answer that comes
 * after that of a later reload is dropped. Either way, the list is up to date when this is done.
 * What takes long can `show` a part of its answer before it has the whole.
 */
export async function reload<T>(
  { store }: Pick<Services, 'store'>,
  read: (show: (part: T) => void) => Promise<T>,
  ...actions: readonly [
    (answer: T) => PayloadAction<unknown>,
    ...((answer: T) => PayloadAction<unknown>)[],
  ]
): Promise<T> {
  const number = ++started;
  const show = (answer: T) => {
    const [first, ...others] = actions;
    const action = first(answer);
    const owner = ownerOf(store, action.type);
    const shown = lastShown.get(owner) ?? new Map<string, number>();
    if (number < (shown.get(action.type) ?? 0)) return;
    lastShown.set(owner, shown.set(action.type, number));
    for (const next of [action, ...others.map(make => make(answer))]) store.dispatch(next);
  };
  const answer = await read(show);
  show(answer);
  return answer;
}
