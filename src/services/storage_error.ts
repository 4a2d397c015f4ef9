import type { TextKey } from '#/localizations/boardgame_localizations';

/**
 * Errors that keep the application from its files, with the message for the user. A worker passes on only the
 * name and message of an error, so the name tells which one it is.
 */
const texts = {
  StorageFullError: 'storage_full',
  StorageDeniedError: 'storage_denied',
  StorageBusyError: 'storage_busy',
  StorageDamagedError: 'storage_damaged',
  // Files do not go through SQLite: this is the browser's own name for a full device.
  QuotaExceededError: 'storage_full',
  UnreadablePictureError: 'picture_unreadable',
} as const satisfies Record<string, TextKey>;

const SQLITE_IOERR = 10;
const SQLITE_CORRUPT = 11;
const SQLITE_FULL = 13;
const SQLITE_NOTADB = 26;

type StorageErrorName = keyof typeof texts;

export function storageError(name: StorageErrorName, cause: unknown): Error {
  const error = new Error(cause instanceof Error ? cause.message : String(cause), { cause });
  error.name = name;
  return error;
}

/** Names the errors of a full device and of a damaged database; others stay as they are. */
export function nameStorageError(error: unknown): unknown {
  const { name, resultCode = 0 } = error as { name?: string; resultCode?: number };
  const isAmong = (...codes: readonly number[]) => codes.includes(resultCode & 0xff);
  // The browser's refusal reaches SQLite as a failure of the disk.
  if (name === 'QuotaExceededError' || isAmong(SQLITE_IOERR, SQLITE_FULL)) {
    return storageError('StorageFullError', error);
  }
  return isAmong(SQLITE_CORRUPT, SQLITE_NOTADB)
    ? storageError('StorageDamagedError', error)
    : error;
}

/** The text for the user; null for an error of another kind. */
export const storageErrorText = (error: unknown): TextKey | null =>
  error instanceof Error && Object.hasOwn(texts, error.name)
    ? texts[error.name as StorageErrorName]
    : null;
