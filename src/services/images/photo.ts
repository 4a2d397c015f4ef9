import { compositeCentered } from '#/extensions/image';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import { createCanvas, font, readPicture, toJpeg } from '#/services/images/canvas';
import { findColors } from '#/services/images/palette';
import { fitText } from '#/services/images/text';
import { storageError } from '#/services/storage_error';

type GameBand = Readonly<{ cover: Blob | null; name: string; description: string }>;

const WIDTH = 1024;
const BAND = 75;

/** A photo that the user chose. It may be damaged, or of a kind that the browser does not know. */
const readPhoto = (data: Blob): Promise<ImageBitmap> =>
  createImageBitmap(data).catch(error => {
    throw storageError('UnreadablePictureError', error);
  });

/** A photo under a band that names the game. */
export async function drawPhoto(data: Blob, game: GameBand | null): Promise<Blob> {
  const photo = await readPhoto(data);
  const height = Math.round((photo.height * WIDTH) / photo.width);
  const canvas = createCanvas(WIDTH, BAND + height, '#000000');
  canvas.drawImage(photo, 0, BAND, WIDTH, height);
  photo.close();
  const cover = game?.cover && (await readPicture(game.cover, BAND).catch(() => null));
  if (cover) compositeCentered(canvas, cover);
  canvas.fillStyle = '#ffffff';
  canvas.textBaseline = 'middle';
  const left = cover ? 95 : 20;
  for (const [text, size, weight, y] of [
    [game?.name ?? '', 28, 700, 26],
    [game?.description ?? '', 18, 400, 55],
  ] as const) {
    const fitted = fitText(canvas, text, { width: WIDTH - left - 20, lines: 1, size, weight });
    canvas.font = font(fitted.size, weight);
    canvas.fillText(fitted.lines.join(' '), left, y);
  }
  return toJpeg(canvas);
}

/** null for a photo that is small enough as it is, unless it is new: cameras write place and time into the file. */
export async function shrinkPhoto(
  data: Blob,
  longestSide: number,
  quality: number,
  isNew: boolean,
): Promise<Blob | null> {
  const photo = await readPhoto(data);
  const scale = Math.min(1, longestSide / Math.max(photo.width, photo.height));
  return scale < 1 || isNew ? cut(photo, [0, 0, photo.width, photo.height], scale, quality) : null;
}

/** A part of a picture, in percent of it. */
export type CropArea = Readonly<{ x: number; y: number; width: number; height: number }>;

export async function cropPhoto(data: Blob, area: CropArea, longestSide: number): Promise<Blob> {
  const photo = await readPhoto(data);
  const part = [
    (area.x * photo.width) / 100,
    (area.y * photo.height) / 100,
    (area.width * photo.width) / 100,
    (area.height * photo.height) / 100,
  ] as const;
  return cut(photo, part, Math.min(1, longestSide / Math.max(part[2], part[3])), 0.9);
}

function cut(
  photo: ImageBitmap,
  [x, y, width, height]: readonly [number, number, number, number],
  scale: number,
  quality: number,
): Promise<Blob> {
  const canvas = createCanvas(Math.max(1, width * scale), Math.max(1, height * scale));
  canvas.drawImage(photo, x, y, width, height, 0, 0, canvas.canvas.width, canvas.canvas.height);
  photo.close();
  return toJpeg(canvas, quality);
}

/** Finding the main colours takes no more than this of a picture. */
const SAMPLE = 100;

export async function readPalette(data: Blob): Promise<ImagePaletteInfo> {
  const picture = await createImageBitmap(data);
  const { width, height } = picture;
  const canvas = createCanvas(SAMPLE, SAMPLE);
  canvas.drawImage(picture, 0, 0, SAMPLE, SAMPLE);
  picture.close();
  return { ...findColors(canvas.getImageData(0, 0, SAMPLE, SAMPLE).data), width, height };
}
