/*
 * Gets a picture from the gallery, the camera or a game's cover, lets the user crop it, and
 * returns the cut part. Picking and cropping may each end in null, which skips the steps after it.
 * A failed pick or a missing cover is reported here, so to the caller it looks the same as a
 * cancelled choice.
 */
import type { App } from '#/app/app';
import { showGenericErrorSnackbar, showSnackbar } from '#/app/feedback';
import { LogsModule } from '#/platform/logs_module';
import { CropDialog } from '#/ui/widgets/pictures/crop_dialog';
import { DownloadImageDialog } from '#/ui/widgets/pictures/download_image_dialog';
import { GamesCoversDialog } from '#/ui/widgets/pictures/games_covers_dialog';
import type { PictureSource } from '#/ui/widgets/pictures/picture_source_dialogs';

/**
 * A part of a picture from there, or null when the user changes their mind. Faces are cut to squares,
 * boxes have any shape.
 */
export async function choosePhoto(
  app: App,
  source: Exclude<PictureSource, 'DELETE'>,
  { isFree = false } = {},
): Promise<Blob | null> {
  const picture = source === 'GAME_COVER' ? await chooseCover(app) : await pick(app, source);
  const area = picture && (await app.navigator.push(CropDialog, { picture, isFree }));
  return area && app.images.cropImage(picture, area);
}

async function pick(app: App, source: 'GALLERY' | 'CAMERA'): Promise<File | null> {
  const { mediaPicker } = app.platform;
  try {
    // Both calls give a list, of which the first photo counts; an empty list becomes null.
    const [photo = null] = await (source === 'CAMERA'
      ? mediaPicker.takePhoto()
      : mediaPicker.pickImages());
    return photo;
  } catch (error) {
    LogsModule.logErrorToDataBase(error);
    showGenericErrorSnackbar(app);
    return null;
  }
}

async function chooseCover(app: App): Promise<File | null> {
  const { navigator, files, texts } = app;
  const game = await navigator.push(GamesCoversDialog);
  if (!game) return null;
  // A web address must first be downloaded to a file; otherwise `urlImage` is itself taken as a
  // file name.
  const name = game.urlImage?.startsWith('http')
    ? await navigator.push(DownloadImageDialog, {
        message: texts.text('downloading_cover_image'),
        url: game.urlImage,
      })
    : game.urlImage;
  // Null despite an address means the user stopped the download, so no message appears. With
  // `urlImage` null, or "" from the download, the code goes on to the message.
  if (name === null && game.urlImage) return null;
  const cover = name ? await files.getFileOnAppDir(name) : null;
  if (!cover) showSnackbar(app, texts.text('error_image_downloaded'), { error: true });
  return cover;
}
