import { now } from '#/extensions/date_time';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import { storageErrorText } from '#/services/storage_error';

/** Gives photos to a play, all at once. Returns those that nobody could see, which are left out. */
export async function addPhotos(
  { store, images, files, repository }: Services,
  playId: number,
  photos: readonly File[],
): Promise<readonly File[]> {
  const { qualityImage, resizeImage } = store.getState().preferences;
  const unreadable: File[] = [];
  const names: string[] = [];
  let isStored = false;
  const start = Date.now();
  try {
    for (const photo of photos) {
      try {
        const smaller = await images.resizeJpg(photo, qualityImage, resizeImage);
        const name = `play_${playId}_${start + names.length}.jpg`;
        names.push((await files.copyToAppDirectory(smaller, name)).name);
      } catch (error) {
        if (storageErrorText(error) !== 'picture_unreadable') throw error;
        LogsModule.logErrorToDataBase(error);
        unreadable.push(photo);
      }
    }
    isStored = await repository.transaction(async ({ playsService, imagesService }) => {
      // It may have been deleted meanwhile.
      if (!(await playsService.getPlayById(playId))) return false;
      for (const image of names) {
        await imagesService.addImage({
          id: null,
          objectId: playId,
          imageType: 'play',
          image,
          date: now(),
        });
      }
      return true;
    });
  } finally {
    // No row names them, so nobody would ever see or delete them.
    if (!isStored) {
      for (const name of names) await files.deleteImage(name).catch(LogsModule.logErrorToDataBase);
    }
  }
  return unreadable;
}
