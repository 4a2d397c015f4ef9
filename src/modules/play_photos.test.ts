/*
 * Lets adding two photos go wrong at the second one, once by an error and once by deleting the
 * play, and checks that neither files nor image rows remain.
 */
import { expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { addPhotos } from '#/modules/play_photos';
import { testBackup } from '#/services/backup/test_backup';

type TestApp = Awaited<ReturnType<typeof testApp>>;

/**
 * One shared object, so that the test can tell by identity that this very error comes out of
 * addPhotos.
 */
const full = new DOMException('full', 'QuotaExceededError');

test.each<[string, (app: TestApp) => Promise<unknown>]>([
  ['there is no room for the last one', () => Promise.reject(full)],
  ['the play is deleted meanwhile', app => app.repository.playsService.deletePlayById(1)],
])('no photo is left without a play when %s', async (_, happens) => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({ games: [{ name: 'Azul' }], plays: [{ playDate: '2024-01-01', gameId: 1 }] }),
  );
  const photos = ['a.jpg', 'b.jpg'].map(name => new File(['x'], name));
  // The trouble starts only with the second photo, when the first has already been through its
  // turn and there is something to clean up.
  vi.spyOn(app.images, 'resizeJpg').mockImplementation(async photo => {
    if (photo === photos[1]) await happens(app);
    return photo;
  });
  // Only the full storage has to reject with this error; when the play is gone, the call may also
  // end normally.
  await addPhotos(app, 1, photos).catch(error => expect(error).toBe(full));
  expect(await app.platform.fileStore.list()).toEqual([]);
  expect(await app.repository.imagesService.getImagesByPlay(1)).toEqual([]);
});
