import type { App } from '#/app/app';
import { GalleryItem } from '#/models/gallery_item';
import type { ImageState } from '#/models/image_state';
import { fileNameOf } from '#/platform/file_store';
import { DownloadService } from '#/services/download_service';
import type { AppState } from '#/store/app_state';

export const GalleryContainerViewModel = {
  select: ({ gallery }: AppState) => gallery,

  operations(app: App) {
    const { platform, repository, files } = app;
    const downloads = new DownloadService(platform, 'image_downloaded_');
    const isOfTheWeb = GalleryItem.isInternetImage;

    return {
      /** Addresses for `<img>` elements. Deleted files are left out. */
      getAddresses: (items: readonly GalleryItem[]): Promise<string[]> =>
        Promise.all(
          items.map(async item =>
            isOfTheWeb(item)
              ? item.image
              : ((await platform.fileStore.address(fileNameOf(item.image))) ?? 'data:,'),
          ),
        ),

      /** Keeps a picture of the web, here and where the user looks for files. */
      async download({ image }: GalleryItem): Promise<boolean> {
        const file = await downloads.downloadUrl(image);
        if (file) platform.sharing.download(file);
        return file !== null;
      },

      /** null when there is no picture to share. */
      getFile: (item: GalleryItem): Promise<File | null> =>
        isOfTheWeb(item) ? downloads.downloadUrl(item.image) : files.getFileOnAppDir(item.image),

      async deletePhoto({ id }: ImageState): Promise<void> {
        await repository.imagesService.deleteImageById(id);
      },
    };
  },
};
