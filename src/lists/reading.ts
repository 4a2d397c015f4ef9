import { latest, type Show } from '#/lists/latest';
import type { Services } from '#/modules/services';
import type { TableName } from '#/services/database/database_schema';
import type { AppState } from '#/store/app_state';

/** How the content of a view is read, and which changes make it out of date. */
export type Reading<R = unknown, S extends Services = Services> = ((app: S) => Promise<R>) &
  Readonly<{
    tables: readonly TableName[];
    /** The user's choices that the content depends on, such as a period. */
    settings: (state: AppState) => readonly unknown[];
  }>;

export const isSameChoice = (one: readonly unknown[], other: readonly unknown[]): boolean =>
  one.every((value, index) => value === other[index]);

/**
 * A view model that lists this reading in `reads` always shows the current log: the reading runs again when
 * one of its tables or settings changes. Two runs may overlap: `show` drops an answer that belongs to an
 * earlier choice or to an older run. A slow reading can show a part first, and should stop when `isWanted`
 * says that the user has made another choice.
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
