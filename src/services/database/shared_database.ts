import { LogsModule } from '#/platform/logs_module';
import { Database } from '#/services/database/database';
import { startEngine } from '#/services/database/database_browser';
import { prepareSchema, repairSchema } from '#/services/database/database_migrations';
import { DatabaseQueue, type Engine } from '#/services/database/database_queue';
import { schema } from '#/services/database/database_schema';
import { tableChanges } from '#/services/database/table_changes';
import { storageErrorText } from '#/services/storage_error';

let shared: Database | null = null;

/** The one database of the application. The first question opens it. */
export function sharedDatabase(): Database {
  if (!shared) {
    // After a failure the next question tries again: meanwhile the user may have made room.
    shared = openDatabase(startEngine(), () => {
      shared = null;
    });
  }
  return shared;
}

/** Gives up the file, so that another tab can open it. Later calls in this tab fail. */
export async function closeSharedDatabase(): Promise<void> {
  await shared?.close();
}

/**
 * For work that writes a whole log, though the file of the old one is damaged: meanwhile everybody has a new
 * file. If the work fails, the old one comes back.
 */
export async function inNewDatabase<T>(work: () => Promise<T>): Promise<T> {
  const old = shared;
  const starting = (async () => {
    // It may never have been opened.
    await old?.close().catch(() => {});
    return startEngine({ isNew: true });
  })();
  const database = openDatabase(starting);
  shared = database;
  try {
    const result = await work();
    await (await starting).deleteOtherFiles();
    return result;
  } catch (error) {
    await database.close().catch(() => {});
    shared = null;
    throw error;
  } finally {
    tableChanges.report(Object.keys(schema));
  }
}

export function useDatabase(database: Database): void {
  shared = database;
}

/**
 * A database whose errors are reported, and answered by repairing the schema, before the caller
 * gets them. A missing column thus costs one failed action.
 */
export function openDatabase(starting: Promise<Engine>, onFailure = () => {}): Database {
  const ready = prepare(starting);
  ready.catch(onFailure);
  const queue = new DatabaseQueue(ready);
  const withoutRepair = new Database(queue);
  return new Database(queue, {
    async onError(error) {
      LogsModule.logErrorToDataBase(error);
      if (storageErrorText(error)) return;
      await repairSchema(withoutRepair).catch(LogsModule.logErrorToDataBase);
    },
    onChange: tableChanges.report,
  });
}

async function prepare(starting: Promise<Engine>): Promise<Engine> {
  const engine = await starting;
  try {
    await prepareSchema(new Database(new DatabaseQueue(Promise.resolve(engine))));
    return engine;
  } catch (error) {
    await engine.close();
    throw error;
  }
}
