/*
 * Restores a play with three photos, deletes two of them and checks that the records and the files
 * both end with the third alone. The files must be written before getFile looks for one, and the
 * tidying runs after the deletions.
 */
import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import type { GalleryItem } from '#/models/gallery_item';
import { deleteForgottenFiles } from '#/modules/keep_files_tidy';
import { testBackup } from '#/services/backup/test_backup';
import { GalleryContainerViewModel } from './gallery_container_view_model';

const item = (image: string): GalleryItem => ({ tag: '', image, imageState: null, content: null });

test('a deleted photo leaves its play and the device, also when its file is gone already', async () => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ id: 1, name: 'Harbour' }],
      plays: [{ id: 1, gameId: 1, playDate: '2024-03-10' }],
      images: ['/old/folder/play_1.jpg', 'play_2.jpg', 'play_3.jpg'].map(image => ({
        objectId: 1,
        imageType: 'play',
        image,
        date: '2024-03-10 20:00:00',
      })),
    }),
  );
  // play_2.jpg is left unwritten on purpose: it is the photo whose file is gone already.
  await app.platform.fileStore.write('play_1.jpg', 'photo');
  await app.platform.fileStore.write('play_3.jpg', 'photo');
  const { getFile, deletePhoto } = GalleryContainerViewModel.operations(app);
  // The record names an old folder, yet the file is found by its bare name.
  expect((await getFile(item('/old/folder/play_1.jpg')))?.name).toBe('play_1.jpg');

  // The test counts on the restored images having ids in their order, so 1 and 2 are the first
  // two.
  const photo = (id: number, image: string) =>
    ({ id, image, objectId: 1, imageType: 'PLAY', date: null }) as const;
  await deletePhoto(photo(1, '/old/folder/play_1.jpg'));
  await deletePhoto(photo(2, 'play_2.jpg'));
  expect(await app.repository.imagesService.getImagesByPlay(1)).toMatchObject([
    { image: 'play_3.jpg' },
  ]);
  await deleteForgottenFiles(app);
  expect((await app.platform.fileStore.list()).map(({ name }) => name)).toEqual(['play_3.jpg']);
});
