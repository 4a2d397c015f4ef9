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

/**
 * A view model that names it in `reads` always shows what the log says: it is read again when one of
 * the tables or of the settings has changed.
 */
export const reading = <R, S extends Services = Services>(
  tables: readonly TableName[],
  read: (app: S) => Promise<R>,
  settings: Reading['settings'] = () => [],
): Reading<R, S> => Object.assign((app: S) => read(app), { tables, settings });
