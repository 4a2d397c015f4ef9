import { getDateStringDB, now } from '#/extensions/date_time';
import type { TableName } from '#/services/database/database_schema';

/** Which tables were changed, and when: the screens follow it, and the date as well. */
class TableChanges {
  #count = 0;
  readonly #last = new Map<string, number>();
  readonly #held = new Set<string>();
  readonly #listeners = new Set<() => void>();

  /** Told after each commit. */
  readonly report = (tables: readonly string[]): void => {
    if (tables.length === 0) return;
    this.#count += 1;
    for (const table of tables) this.#last.set(table, this.#count);
    this.lookAgain();
  };

  /** Lets the screens find out whether a new day has begun. */
  readonly lookAgain = (): void => {
    for (const listener of this.#listeners) listener();
  };

  /** For what changes the log for minutes: nobody hears of it before `release`. */
  readonly hold = (tables: readonly string[]): void => {
    for (const table of tables) this.#held.add(table);
  };

  release(): void {
    this.report([...this.#held]);
    this.#held.clear();
  }

  /** Changes as soon as what was read from these tables may be out of date. */
  stateOf(tables: readonly TableName[]): string {
    const last = Math.max(0, ...tables.map(table => this.#last.get(table) ?? 0));
    // Periods are counted from today, so they change with the date.
    return `${last} ${getDateStringDB(now())}`;
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };
}

/** The changes of the application's one database. */
export const tableChanges = new TableChanges();
