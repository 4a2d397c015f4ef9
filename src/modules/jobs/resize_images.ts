import { formatBytes } from '#/extensions/int';
import { type JobResult, runJob } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/** Gives all stored photos the size and quality that the user has chosen since. */
export async function resizeAllImages(services: Services): Promise<JobResult> {
  const { store, texts, files, images, platform, progress } = services;
  const { qualityImage, resizeImage } = store.getState().preferences;
  const title = texts.text('resizing_images');
  const titles = { title, completed: 'process_completed', failed: 'process_error' } as const;
  return runJob(services, titles, async () => {
    const photos = await files.getImages();
    let roomWon = 0;
    for (const [index, photo] of photos.entries()) {
      progress.changeMessages(title, {
        itemsDownloaded: index + 1,
        itemsForDownloading: photos.length,
      });
      // A photo that cannot be read stays as it is.
      const resized = await images.resizeJpg(photo, qualityImage, resizeImage).catch(error => {
        LogsModule.logErrorToDataBase(error);
        return photo;
      });
      // A well compressed photo can grow when it is compressed again. Photos that were deleted meanwhile must
      // not come back.
      if (resized.size >= photo.size || !(await platform.fileStore.read(photo.name))) continue;
      await platform.fileStore.write(photo.name, resized);
      roomWon += photo.size - resized.size;
    }
    return texts.replaceText('room_won', '%SIZE%', formatBytes(texts, roomWon));
  });
}
