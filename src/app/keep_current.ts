import type { App } from '#/app/app';
import type { Reading } from '#/lists/reading';
import { tableChanges } from '#/services/database/table_changes';
import type { AppStore } from '#/store/page_store';

type AnyReading = Reading<unknown, App>;

/** What was read last, and from what: a view that shows again may have nothing to read. */
type Last = {
  tables: string | null;
  settings: readonly unknown[];
  running: number;
  hasFailed: boolean;
};

const lastReads = new WeakMap<AppStore, Map<AnyReading, Last>>();

function lastOf({ store }: App, reading: AnyReading): Last {
  const ofStore = lastReads.get(store) ?? new Map<AnyReading, Last>();
  const last = ofStore.get(reading) ?? { tables: null, settings: [], running: 0, hasFailed: false };
  lastReads.set(store, ofStore.set(reading, last));
  return last;
}

/**
 * Reads what a view shows: now, and as soon as something has changed that it follows from. While
 * another page covers the view it waits until the view shows again. Returns what ends that.
 */
export function keepCurrent(app: App, readings: readonly AnyReading[]): () => void {
  const look = () => {
    for (const reading of readings) void readIfChanged(app, reading);
  };
  // Only now, and not with the next change of the state: what fails changes it, too, and two readings that
  // fail would call each other without end.
  const tryAgain = () => {
    for (const last of readings.map(reading => lastOf(app, reading))) {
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
  };
}

/** Reads it unless what was read last is still true, or is being read already. */
export async function readIfChanged(app: App, reading: AnyReading): Promise<void> {
  const last = lastOf(app, reading);
  while (!app.visibility.isCovered) {
    const tables = tableChanges.stateOf(reading.tables);
    const settings = reading.settings(app.store.getState());
    const isChosenAnew = settings.some((value, index) => value !== last.settings[index]);
    if (tables === last.tables && !isChosenAnew) return;
    // The user waits for what they chose. Changes of the log come in numbers: one more reading, after
    // the one that is under way, is enough for all of them.
    if (last.running > 0 && !isChosenAnew) return;
    Object.assign(last, { tables, settings, hasFailed: false });
    last.running++;
    try {
      await reading(app);
    } catch (error) {
      last.hasFailed = true;
      throw error;
    } finally {
      last.running--;
    }
  }
}
