import { latest, type Show } from '#/lists/latest';
import type { Services } from '#/modules/services';
import type { TableName } from '#/services/database/database_schema';
import type { AppState } from '#/store/app_state';

/** How something that a view shows is read, and what it follows from. */
export type Reading<R = unknown, S extends Services = Services> = ((app: S) => Promise<R>) &
  Readonly<{
    tables: readonly TableName[];
    /** The choices of the user that it follows from, such as a period. */
    settings: (state: AppState) => readonly unknown[];
  }>;

export const isSameChoice = (one: readonly unknown[], other: readonly unknown[]): boolean =>
  one.every((value, index) => value === other[index]);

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
    const chosen = settings(store.getState());
    const isWanted = () => isSameChoice(chosen, settings(store.getState()));
    const showLatest = latest(store);
    const show: Show = (...changes) => {
      if (isWanted()) showLatest(...changes);
    };
    return read(app, show, isWanted);
  };
  return Object.assign(start, { tables, settings });
}
