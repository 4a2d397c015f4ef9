import type { App } from '#/app/app';
import { isSameChoice, type Reading } from '#/lists/reading';
import { LogsModule } from '#/platform/logs_module';
import { tableChanges } from '#/services/database/table_changes';
import type { AppStore } from '#/store/page_store';

type AnyReading = Reading<unknown, App>;
type Hearer = (error: NotReadError) => void;

/** A part of the log could not be read, and there is no earlier reading of it. */
export class NotReadError extends Error {}

/**
 * The last reading and its settings. With them, a view that is shown again can tell that nothing has changed.
 */
type Last = {
  tables: string | null;
  settings: readonly unknown[];
  running: number;
  hasFailed: boolean;
  wasRead: boolean;
  readonly hearers: Set<Hearer>;
};

const unread = (): Last => ({
  tables: null,
  settings: [],
  running: 0,
  hasFailed: false,
  wasRead: false,
  hearers: new Set(),
});

const lastReads = new WeakMap<AppStore, WeakMap<AnyReading, Last>>();

function lastOf({ store }: App, reading: AnyReading): Last {
  const ofStore = lastReads.get(store) ?? new WeakMap<AnyReading, Last>();
  const last = ofStore.get(reading) ?? unread();
  lastReads.set(store, ofStore.set(reading, last));
  return last;
}

/**
 * Reads the content of a view now, and again whenever the tables or settings that it depends on change. While
 * the view is covered, it waits until the view is visible. A view without any content is told of errors
 * (`hears`), as an empty list would claim that there is nothing. Returns a function that stops it.
 */
export function keepCurrent(
  app: App,
  readings: readonly AnyReading[],
  hears: Hearer = () => {},
): () => void {
  const all = readings.map(reading => lastOf(app, reading));
  for (const { hearers } of all) hearers.add(hears);
  const look = () => {
    for (const reading of readings) {
      readIfChanged(app, reading).catch(error => {
        if (lastOf(app, reading).wasRead) throw error;
        // The view shows the error itself.
        LogsModule.logErrorToDataBase(error);
      });
    }
  };
  // This waits for the user. The error itself changes the state, so two readings that fail would otherwise
  // call each other without end.
  const tryAgain = () => {
    for (const last of all) {
      if (last.hasFailed) last.tables = null;
    }
    look();
  };
  const stops = [
    tableChanges.subscribe(look),
    app.visibility.subscribe(tryAgain),
    app.store.subscribe(look),
  ];
  tryAgain();
  return () => {
    for (const stop of stops) stop();
    for (const { hearers } of all) hearers.delete(hears);
  };
}

/** Reads unless the last reading is still valid or already under way. */
export async function readIfChanged(app: App, reading: AnyReading): Promise<void> {
  const last = lastOf(app, reading);
  while (!app.visibility.isCovered) {
    const tables = tableChanges.stateOf(reading.tables);
    const settings = reading.settings(app.store.getState());
    const isChosenAnew = !isSameChoice(settings, last.settings);
    if (tables === last.tables && !isChosenAnew) return;
    // Users wait for their own choices. Changes of the log come in quick succession: one more reading after
    // the present one covers all of them.
    if (last.running > 0 && !isChosenAnew) return;
    // Content that was read for another choice must not be shown for the new one.
    const wasRead = last.wasRead && !isChosenAnew;
    Object.assign(last, { tables, settings, hasFailed: false, wasRead });
    last.running++;
    try {
      await reading(app);
      if (last.settings === settings) last.wasRead = true;
    } catch (error) {
      // If the settings have changed meanwhile, another reading is under way.
      if (last.settings === settings) {
        last.hasFailed = true;
        const notRead = new NotReadError(String(error), { cause: error });
        if (!last.wasRead) for (const hears of [...last.hearers]) hears(notRead);
      }
      throw error;
    } finally {
      last.running--;
    }
  }
}
