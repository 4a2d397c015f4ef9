import { wrap } from 'comlink';
import { LogsModule } from '#/platform/logs_module';
import { browserPersistentStorage } from '#/platform/persistent_storage';
import type { DatabaseWorker } from '#/services/database/database.worker';
import type { Engine } from '#/services/database/database_queue';
import { startDatabaseWorker } from '#/services/database/database_worker';

/** Starts the engine in a worker of its own, with the user's file or a new one that is to replace it. */
export async function startEngine({ isNew = false } = {}): Promise<Engine> {
  browserPersistentStorage.ask().catch(LogsModule.logErrorToDataBase);
  const { worker, broken } = startDatabaseWorker();
  try {
    return await Promise.race([wrap<DatabaseWorker>(worker).open(isNew), broken]);
  } catch (error) {
    worker.terminate();
    throw error;
  }
}
