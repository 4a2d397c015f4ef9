/*
 * Checks how `FileService` sorts files by name, orders backups and deletes pictures, against a
 * store in memory. The tests share one list of names, and the expected values are slices of it, so
 * they count on the store listing files in the order in which they were written.
 */
import { expect, test, vi } from 'vitest';
import { type FileStore, memoryFileStore } from '#/platform/file_store';
import { FileService } from '#/services/file_service';

/**
 * The six `.jpg` names come first, because the slices below go by position; a new name in between
 * shifts them.
 */
const names = [
  'image_downloaded_17.jpg',
  'play_3_18.jpg',
  'player_7_19.jpg',
  'ranking-player_20.jpg',
  'ranking-image_21.jpg',
  '1710000000000000 image0.jpg',
  'image.png',
  'LudorinExport_20240307-201500.zip',
  'LudorinExport_20240308-201500.json',
];

async function filledStore(): Promise<FileStore> {
  const files = memoryFileStore();
  // Each file holds its own name as its content, so a test can tell which one was read.
  for (const name of names) await files.write(name, name);
  return files;
}

const namesOf = (files: readonly File[]) => files.map(({ name }) => name);

test('every kind of picture is found by its name', async () => {
  const service = new FileService(await filledStore());
  expect(namesOf(await service.getImages())).toEqual(names.slice(0, 6));
  expect(namesOf(await service.getDownloadedImages())).toEqual(names.slice(0, 1));
  expect(namesOf(await service.getPlayImages())).toEqual(names.slice(1, 2));
  expect(namesOf(await service.getUnnecessaryImages())).toEqual(names.slice(3, 6));
  expect(await (await service.getFileOnAppDir('/old/phone/player_7_19.jpg'))?.text()).toBe(
    names[2],
  );
});

test('the latest backup comes first', async () => {
  // The index serves as the time of change: `b.zip` has 0 and `a.tar` 2. `d.jpg` is the newest of
  // all, but no backup.
  const kept = ['b.zip', 'c.json', 'a.tar', 'd.jpg'].map(
    (name, lastModified) => new File([], name, { lastModified }),
  );
  const service = new FileService({ ...memoryFileStore(), list: async () => kept });
  expect(namesOf(await service.getBackupFilesOnApp())).toEqual(['a.tar', 'c.json', 'b.zip']);
});

test('a picture that cannot be deleted keeps none of the others', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const files = await filledStore();
  const service = new FileService({
    ...files,
    list: () => files.list(),
    delete: async name => {
      if (name === 'ranking-player_20.jpg') throw new Error('locked');
      await files.delete(name);
    },
  });
  const unnecessary = await service.getUnnecessaryImages();
  // Three pictures match and one is locked, so two are counted.
  expect(await service.deleteUnnecessaryImages()).toBe(unnecessary.length - 1);
  expect(namesOf(await service.getUnnecessaryImages())).toEqual(['ranking-player_20.jpg']);
  const downloaded = await service.getDownloadedImages();
  // Without this line an empty list would pass the next check as 0 out of 0.
  expect(downloaded).not.toEqual([]);
  expect(await service.deleteDownloadedImages()).toBe(downloaded.length);
  expect(await service.getDownloadedImages()).toEqual([]);
});
