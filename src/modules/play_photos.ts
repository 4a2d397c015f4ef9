/*
 * Shrinks photos and writes them as files first, then adds their rows in one transaction.
 * savePictures surrounds both steps and learns from the returned boolean whether the rows were
 * stored. An unreadable photo is logged and handed back to the caller, while any other error ends
 * the whole call.
 */
import { now } from '#/extensions/date_time';
import { savePictures } from '#/modules/save_pictures';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import { storageErrorText } from '#/services/storage_error';

/** Gives photos to a play, all at once. Returns those that nobody could see, which are left out. */
export async function addPhotos(
  services: Services,
  playId: number,
  photos: readonly File[],
): Promise<readonly File[]> {
  const { store, images, repository } = services;
  const { qualityImage, resizeImage } = store.getState().preferences;
  const unreadable: File[] = [];
  await savePictures(services, async write => {
    const names: string[] = [];
    const start = Date.now();
    for (const photo of photos) {
      try {
        // The count keeps names apart within one call: with a start of 1000, play 5 gets
        // play_5_1000.jpg and play_5_1001.jpg. A photo that fails does not use up its number.
        const name = `play_${playId}_${start + names.length}.jpg`;
        const kept = await images.resizeJpg(photo, qualityImage, resizeImage, { isNew: true });
        await write(kept, name);
        names.push(name);
      } catch (error) {
        // Only a picture that cannot be read is skipped. Full storage, for example, would hit the
        // next photos too, so it goes up to savePictures.
        if (storageErrorText(error) !== 'picture_unreadable') throw error;
        LogsModule.logErrorToDataBase(error);
        unreadable.push(photo);
      }
    }
    // Checking the play and adding the rows share a transaction, so the play cannot vanish in
    // between. If no photo was readable, this still returns true, without any rows.
    return repository.transaction(async ({ playsService, imagesService }) => {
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
  });
  return unreadable;
}
