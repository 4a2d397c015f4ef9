import { wrap } from 'comlink';
import { LogsModule } from '#/platform/logs_module';
import { browserPersistentStorage } from '#/platform/persistent_storage';
import type { DatabaseWorker } from '#/services/database/database.worker';
import type { Engine } from '#/services/database/database_queue';
import { startDatabaseWorker } from '#/services/database/database_worker';

/** Starts the engine in a worker of its own and opens the user's file there. */
export async function startEngine(): Promise<Engine> {
  browserPersistentStorage.ask().catch(LogsModule.logErrorToDataBase);
  const { worker, broken } = startDatabaseWorker();
  try {
    return await Promise.race([wrap<DatabaseWorker>(worker).open(), broken]);
  } catch (error) {
    worker.terminate();
    throw error;
  }
}
