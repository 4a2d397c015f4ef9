import { expose, proxy } from 'comlink';
import { DatabaseEngine, loadSqlite } from '#/services/database/database_engine';
import { nameStorageError, storageError } from '#/services/storage_error';

const FOLDER = 'database';
const FILE = '/boardgames.db';
/**
 * A database and its log of changes, both twice while a new one is made, and room for what SQLite writes beside
 * them.
 */
const POOL_SIZE = 6;
/** A page that was just left or reloaded still holds its files for a moment. */
const PATIENCE = 5000;

/** Exists in workers only, and so in no type of a page. */
type WorkerFileHandle = FileSystemFileHandle & {
  createSyncAccessHandle(): Promise<{ close(): void }>;
};

const { getFileHandle, removeEntry } = FileSystemDirectoryHandle.prototype;
/** How the name of the file begins with which the file pool tries out the browser at each start. */
const TRIAL = '.opfs-sahpool-sync-check-';

// A full device refuses any new file, and the log could not even be read. A file that exists does as well.
FileSystemDirectoryHandle.prototype.getFileHandle = async function (name, options) {
  const [existing] = name.startsWith(TRIAL) ? await poolFiles() : [];
  return existing ?? getFileHandle.call(this, name, options);
};
FileSystemDirectoryHandle.prototype.removeEntry = async function (name, options) {
  // The file pool answers a failed start by deleting its folder, and the user's log with it.
  if (options?.recursive) throw new Error(`${name} holds the database and is not deleted`);
  const removing = removeEntry.call(this, name, options);
  return name.startsWith(TRIAL) ? removing.catch(() => {}) : removing;
};

const loading = loadSqlite();
// The callers that open the database get the error.
loading.catch(() => {});

/**
 * Opens the user's database, or a new one that takes its place once the engine is told to delete the others.
 * Until then, the old one is opened again at the next start.
 */
async function open(isNew: boolean): Promise<DatabaseEngine> {
  await untilFilesAreFree();
  const sqlite = await loading;
  const pool = await sqlite.installOpfsSAHPoolVfs({ name: FOLDER, directory: FOLDER });
  // A first start on a full device may have ended half-way.
  await pool.reserveMinimumCapacity(POOL_SIZE);
  const keepOnly = (kept: string) => {
    // The log of changes has the name of its database, and an ending.
    const others = pool.getFileNames().filter(name => !name.startsWith(kept));
    for (const name of others) pool.unlink(name);
  };
  const isDatabase = (name: string) => name.endsWith('.db');
  const [oldest = FILE] = pool.getFileNames().filter(isDatabase).sort();
  keepOnly(oldest);
  // The name of a new one comes after that of the old one, so that it is known if it was never finished.
  const name = isNew ? oldest.replace('.db', '_.db') : oldest;
  const file = new pool.OpfsSAHPoolDb(name);
  // Killed while it writes, the browser leaves a log of changes that is whole or ignored. Without
  // shared memory such a log needs the file to itself. Every commit waits for the disk.
  file.exec(
    'PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;',
  );
  return new DatabaseEngine(sqlite, file, {
    release: () => pool.pauseVfs(),
    deleteOthers: () => keepOnly(name),
  });
}

async function untilFilesAreFree(): Promise<void> {
  const files = await poolFiles();
  const giveUp = performance.now() + PATIENCE;
  for (const file of files) {
    while (!(await isFree(file))) {
      if (performance.now() > giveUp) throw storageError('StorageBusyError', 'Another tab has it');
      await new Promise(resolve => setTimeout(resolve, 50));
    }
  }
}

async function poolFiles(): Promise<WorkerFileHandle[]> {
  try {
    const root = await navigator.storage.getDirectory();
    const folder = await root.getDirectoryHandle(FOLDER, { create: true });
    const pool = await folder.getDirectoryHandle('.opaque', { create: true });
    const files: WorkerFileHandle[] = [];
    for await (const file of pool.values()) files.push(file as WorkerFileHandle);
    return files;
  } catch (error) {
    throw storageError('StorageDeniedError', error);
  }
}

async function isFree(file: WorkerFileHandle): Promise<boolean> {
  try {
    (await file.createSyncAccessHandle()).close();
    return true;
  } catch (error) {
    if ((error as Error).name === 'NoModificationAllowedError') return false;
    throw storageError('StorageDeniedError', error);
  }
}

const databaseWorker = {
  async open(isNew: boolean) {
    try {
      return proxy(await open(isNew));
    } catch (error) {
      throw nameStorageError(error);
    }
  },
};
export type DatabaseWorker = typeof databaseWorker;
expose(databaseWorker);
