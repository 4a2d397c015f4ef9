import { DatabaseEngine, loadSqlite } from '#/services/database/database_engine';
import { openDatabase, useDatabase } from '#/services/database/shared_database';

const loading = loadSqlite();

/** A database that lives in memory and is gone with it. */
export async function memoryEngine(): Promise<DatabaseEngine> {
  const sqlite = await loading;
  return new DatabaseEngine(sqlite, new sqlite.oo1.DB(':memory:'));
}

/** For tests, in `beforeEach`: every repository starts from an empty log. */
export function useMemoryDatabase(): void {
  useDatabase(openDatabase(memoryEngine()));
}
