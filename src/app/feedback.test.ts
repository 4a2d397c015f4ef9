/*
 * Checks which text the snack bar shows after an error: a hint for storage that is full or denied,
 * otherwise the general message. The browser's own quota error counts as full storage.
 */
import { expect, test } from 'vitest';
import { storageError } from '#/services/storage_error';
import { showErrorSnackbar } from './feedback';
import { testApp } from './test_app';

test.each([
  [storageError('StorageFullError', 'a play'), 'storage_full'],
  [new DOMException('a photo', 'QuotaExceededError'), 'storage_full'],
  [storageError('StorageDeniedError', 'private mode'), 'storage_denied'],
  [new Error('no such column'), 'error_message'],
] as const)('after "%s" the user reads %s', async (error, key) => {
  const app = await testApp();
  showErrorSnackbar(app, error);
  expect(app.snackBars.current?.text).toBe(app.texts.text(key));
});
