import type { App } from '#/app/app';
import type { Reading } from '#/lists/reading';
import { tableChanges } from '#/services/database/table_changes';
import type { AppStore } from '#/store/page_store';

type AnyReading = Reading<unknown, App>;

/** What was read last, and from what: a view that shows again may have nothing to read. */
type Last = { tables: string | null; settings: readonly unknown[]; running: number };

const lastReads = new WeakMap<AppStore, Map<AnyReading, Last>>();

function lastOf({ store }: App, reading: AnyReading): Last {
  const ofStore = lastReads.get(store) ?? new Map<AnyReading, Last>();
  const last = ofStore.get(reading) ?? { tables: null, settings: [], running: 0 };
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
  const stops = [tableChanges, app.visibility, app.store].map(source => source.subscribe(look));
  look();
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
    Object.assign(last, { tables, settings });
    last.running++;
    try {
      await reading(app);
    } catch (error) {
      // So that the next look reads again.
      last.tables = null;
      throw error;
    } finally {
      last.running--;
    }
  }
}
