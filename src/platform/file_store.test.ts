/*
 * Tests the name checks and the address cache over the folder in memory, and the listing of the
 * browser's folder over a stubbed `navigator`.
 */
import { expect, test, vi } from 'vitest';
import { browserFileStore, memoryFileStore } from '#/platform/file_store';

test.each(['', '.', '..', '../app', 'a/b.jpg', 'a\\b.jpg', '/etc/passwd', 'a\0.jpg'])(
  '%j is refused as a name',
  async name => {
    const files = memoryFileStore();
    // A real file shows that the refused calls neither add nor remove anything.
    await files.write('real.jpg', 'x');
    await expect(files.write(name, 'x')).rejects.toThrow();
    await expect(files.read(name)).rejects.toThrow();
    await expect(files.delete(name)).rejects.toThrow();
    expect((await files.list()).map(file => file.name)).toEqual(['real.jpg']);
  },
);

test('a picture keeps its address until it changes', async () => {
  const files = memoryFileStore();
  const text = async () => (await fetch((await files.address('a.jpg')) ?? '')).text();
  expect(await files.address('a.jpg')).toBeNull();
  // The null from before is cached as well, so writing has to forget it, or the next call would
  // still give null.
  await files.write('a.jpg', 'old');
  const address = await files.address('a.jpg');
  expect(await files.address('a.jpg')).toBe(address);
  expect(await text()).toBe('old');
  await files.write('a.jpg', 'new');
  expect(await text()).toBe('new');
  // Writing also revokes the old address, which frees the old content.
  await expect(fetch(address ?? '')).rejects.toThrow();
});

test('a file that is deleted while the files are listed is left out', async () => {
  const kept = new File(['x'], 'kept.jpg');
  const folder = {
    getDirectoryHandle: async () => folder,
    async *values() {
      yield { kind: 'file', name: 'kept.jpg', getFile: async () => kept };
      // Only a `DOMException` of this name counts as a missing file; with any other error the
      // whole listing would fail.
      const gone = new DOMException('Entry not found', 'NotFoundError');
      yield { kind: 'file', name: 'gone.jpg', getFile: () => Promise.reject(gone) };
    },
  };
  vi.stubGlobal('navigator', { storage: { getDirectory: async () => folder } });
  expect(await browserFileStore().list()).toEqual([kept]);
  vi.unstubAllGlobals();
});
