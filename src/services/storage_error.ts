import type { TextKey } from '#/localizations/boardgame_localizations';

/**
 * What stands between the application and its file, and what the user is told of it. Errors keep
 * only their name and message on the way out of a worker, so the name says which one it is.
 */
const texts = {
  StorageFullError: 'storage_full',
  StorageDeniedError: 'storage_denied',
  StorageBusyError: 'storage_busy',
} as const satisfies Record<string, TextKey>;

type StorageErrorName = keyof typeof texts;

export function storageError(name: StorageErrorName, cause: unknown): Error {
  const error = new Error(cause instanceof Error ? cause.message : String(cause), { cause });
  error.name = name;
  return error;
}

/** The text for the user; null for an error of another kind. */
export const storageErrorText = (error: unknown): TextKey | null =>
  error instanceof Error && Object.hasOwn(texts, error.name)
    ? texts[error.name as StorageErrorName]
    : null;
