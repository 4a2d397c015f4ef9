import type { UnknownAction } from '@reduxjs/toolkit';
import type { Services } from '#/modules/services';
import type { TableName } from '#/services/database/database_schema';
import type { AppState } from '#/store/app_state';
import { type AppStore, ownerOf } from '#/store/page_store';
import { together } from '#/store/together';

/** Shows what was read. The changes arrive at once; the first one names the list. */
type Show = (...changes: readonly [UnknownAction, ...UnknownAction[]]) => void;

/** How something that a view shows is read, and what it follows from. */
export type Reading<R = unknown, S extends Services = Services> = ((app: S) => Promise<R>) &
  Readonly<{
    tables: readonly TableName[];
    /** The choices of the user that it follows from, such as a period. */
    settings: (state: AppState) => readonly unknown[];
  }>;

export const isSameChoice = (one: readonly unknown[], other: readonly unknown[]): boolean =>
  one.every((value, index) => value === other[index]);

let started = 0;
const lastShown = new WeakMap<AppStore, Map<string, number>>();

/**
 * A view model that names it in `reads` always shows what the log says: it is read again when one of
 * the tables or of the settings has changed.
 *
 * Two of them may overlap: `show` drops what was read for an earlier choice, or comes after the answer of
 * a later start. What takes long shows a part before it has the whole, and stops once `isWanted` says that
 * the user has chosen something else.
 */
export function reading<R, S extends Services = Services>(
  tables: readonly TableName[],
  read: (app: S, show: Show, isWanted: () => boolean) => Promise<R>,
  settings: Reading['settings'] = () => [],
): Reading<R, S> {
  const start = (app: S): Promise<R> => {
    const { store } = app;
    const number = ++started;
    const chosen = settings(store.getState());
    const isWanted = () => isSameChoice(chosen, settings(store.getState()));
    const show: Show = (...changes) => {
      const [{ type }] = changes;
      const owner = ownerOf(store, type);
      const shown = lastShown.get(owner) ?? new Map<string, number>();
      if (!isWanted() || number < (shown.get(type) ?? 0)) return;
      lastShown.set(owner, shown.set(type, number));
      store.dispatch(together(...changes));
    };
    return read(app, show, isWanted);
  };
  return Object.assign(start, { tables, settings });
}
