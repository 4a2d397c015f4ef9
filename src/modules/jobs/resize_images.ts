import { type JobResult, runJob } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/** Gives all stored photos the size and quality that the user has chosen since. */
export function resizeAllImages(services: Services): Promise<JobResult> {
  const { store, texts, files, images, platform, progress } = services;
  const { qualityImage, resizeImage } = store.getState().preferences;
  const title = texts.text('resizing_images');
  const titles = { title, completed: 'process_completed', failed: 'process_error' } as const;
  return runJob(services, titles, async _services => {
    const photos = await files.getImages();
    for (const [index, photo] of photos.entries()) {
      progress.changeMessages(title, {
        itemsDownloaded: index + 1,
        itemsForDownloading: photos.length,
      });
      // One that cannot be read stays as it is.
      const resized = await images.resizeJpg(photo, qualityImage, resizeImage).catch(error => {
        LogsModule.logErrorToDataBase(error);
        return photo;
      });
      if (resized !== photo) await platform.fileStore.write(photo.name, resized);
    }
  });
}
