import { centeredSquare } from '#/extensions/image';
import { fontFamily } from '#/res/font_family';

export type Canvas = OffscreenCanvasRenderingContext2D;

export const font = (size: number, weight = 400): string => `${weight} ${size}px ${fontFamily}`;

/** A file for photos has no transparent places: `paper` shows there. */
export function createCanvas(width: number, height: number, paper = '#ffffff'): Canvas {
  const canvas = new OffscreenCanvas(Math.round(width), Math.round(height)).getContext('2d');
  if (!canvas) throw new Error('This browser cannot draw pictures');
  canvas.imageSmoothingQuality = 'high';
  canvas.fillStyle = paper;
  canvas.fillRect(0, 0, canvas.canvas.width, canvas.canvas.height);
  return canvas;
}

export const toJpeg = ({ canvas }: Canvas, quality = 0.9): Promise<Blob> =>
  canvas.convertToBlob({ type: 'image/jpeg', quality });

/**
 * A picture no larger than it will be drawn, so that a hundred of them fit into memory. `side` is
 * the length of its shorter side.
 */
export async function readPicture(data: Blob, side: number): Promise<ImageBitmap> {
  const picture = await createImageBitmap(data);
  const scale = side / Math.min(picture.width, picture.height);
  if (scale >= 1) return picture;
  const smaller = await createImageBitmap(picture, {
    resizeWidth: Math.ceil(picture.width * scale),
    resizeHeight: Math.ceil(picture.height * scale),
    resizeQuality: 'high',
  });
  picture.close();
  return smaller;
}

/** The middle of a picture as a square. */
export function drawSquare(
  canvas: Canvas,
  picture: ImageBitmap,
  x: number,
  y: number,
  side: number,
): void {
  const middle = centeredSquare(picture.width, picture.height);
  canvas.drawImage(picture, middle.x, middle.y, middle.side, middle.side, x, y, side, side);
}

/** Keeps what `draw` does inside a rectangle with round corners. */
export function inside(
  canvas: Canvas,
  [x, y, width, height]: readonly [x: number, y: number, width: number, height: number],
  radius: number,
  draw: () => void,
): void {
  canvas.save();
  canvas.beginPath();
  canvas.roundRect(x, y, width, height, radius);
  canvas.clip();
  draw();
  canvas.restore();
}

/** As `readPicture`; what is missing or cannot be read is null. */
export async function readPictures(
  data: readonly (Blob | null)[],
  side: number,
): Promise<(ImageBitmap | null)[]> {
  const pictures: (ImageBitmap | null)[] = [];
  // One after the other: each needs much memory until it is made smaller.
  for (const each of data) pictures.push(each && (await readPicture(each, side).catch(() => null)));
  return pictures;
}
