import type { App } from '#/app/app';
import { isSameChoice, type Reading } from '#/lists/reading';
import { LogsModule } from '#/platform/logs_module';
import { tableChanges } from '#/services/database/table_changes';
import type { AppStore } from '#/store/page_store';

type AnyReading = Reading<unknown, App>;
type Hearer = (error: NotReadError) => void;

/** Something of the log could not be read, and nothing is known of it from before. */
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
 * Reads what a view shows: now, and as soon as something has changed that it follows from. While
 * another page covers the view it waits until the view shows again. A view that has nothing to show
 * `hears` of it: an empty list would say that there is nothing. Returns what ends that.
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
        // The view says so in its place.
        LogsModule.logErrorToDataBase(error);
      });
    }
  };
  // Only now, and not with the next change of the state: what fails changes it, too, and two readings that
  // fail would call each other without end.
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

/** Reads it unless what was read last is still true, or is being read already. */
export async function readIfChanged(app: App, reading: AnyReading): Promise<void> {
  const last = lastOf(app, reading);
  while (!app.visibility.isCovered) {
    const tables = tableChanges.stateOf(reading.tables);
    const settings = reading.settings(app.store.getState());
    const isChosenAnew = !isSameChoice(settings, last.settings);
    if (tables === last.tables && !isChosenAnew) return;
    // The user waits for what they chose. Changes of the log come in numbers: one more reading, after
    // the one that is under way, is enough for all of them.
    if (last.running > 0 && !isChosenAnew) return;
    // Content that was read for another choice must not be shown for the new one.
    const wasRead = last.wasRead && !isChosenAnew;
    Object.assign(last, { tables, settings, hasFailed: false, wasRead });
    last.running++;
    try {
      await reading(app);
      if (last.settings === settings) last.wasRead = true;
    } catch (error) {
      // Something else was chosen meanwhile, and is on its way.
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
