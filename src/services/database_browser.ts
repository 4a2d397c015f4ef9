/*
 * Runs the database engine in a module worker of its own and hands it back once the user's file is
 * open.
 */
import { wrap } from 'comlink';
import { LogsModule } from '#/platform/logs_module';
import { browserPersistentStorage } from '#/platform/persistent_storage';
import type { DatabaseWorker } from '#/services/database.worker';
import type { Engine } from '#/services/database_queue';

/** Starts the engine in a worker of its own and opens the user's file there. */
export async function startEngine(): Promise<Engine> {
  browserPersistentStorage.ask().catch(LogsModule.logErrorToDataBase);
  const worker = new Worker(new URL('./database.worker.ts', import.meta.url), { type: 'module' });
  // A worker whose script does not load never answers `open()`, so without this promise the race
  // below would wait for ever.
  const broken = new Promise<never>((_, reject) => {
    worker.onerror = event => reject(new Error(event.message ?? 'The database did not load'));
  });
  try {
    return await Promise.race([wrap<DatabaseWorker>(worker).open(), broken]);
  } catch (error) {
    worker.terminate();
    throw error;
  }
}
