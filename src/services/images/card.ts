import { centerText } from '#/extensions/image';
import { type Canvas, drawSquare, font, inside, readPicture } from '#/services/images/canvas';
import { fitText } from '#/services/images/text';

/*
 * Parts of the upright cards that are shared from a play, a game or standings. They are laid out for the
 * width of a phone and drawn with more pixels.
 */

export const WIDTH = 280;
export const PIXELS = 3;
export const paper = '#000000';
const ink = 'rgba(255, 255, 255, 0.7)';

/** A game without a cover has its letters on a colour, as everywhere. */
export type GameOnCard = Readonly<{ cover: Blob | null; letters: string; color: string }>;

export const readCover = async ({ cover }: GameOnCard): Promise<ImageBitmap | null> =>
  cover && readPicture(cover, 160 * PIXELS).catch(() => null);

type Place = Readonly<{ height: number; top: number; side: number }>;

/** The cover at the top of the card, and behind everything once more, out of focus. */
export function drawGame(
  canvas: Canvas,
  { letters, color }: GameOnCard,
  cover: ImageBitmap | null,
  { height, top, side }: Place,
): void {
  canvas.save();
  canvas.globalAlpha = 0.7;
  if (cover) drawBlurred(canvas, cover, height);
  else {
    canvas.fillStyle = color;
    canvas.fillRect(0, 0, WIDTH, height);
  }
  canvas.restore();
  const shade = canvas.createLinearGradient(0, 0, 0, height);
  shade.addColorStop(0, 'rgba(0, 0, 0, 0.1)');
  // The texts begin below the cover, and have to be read on a white one.
  shade.addColorStop((top + side) / height, 'rgba(0, 0, 0, 0.55)');
  shade.addColorStop(0.6, 'rgba(0, 0, 0, 0.75)');
  canvas.fillStyle = shade;
  canvas.fillRect(0, 0, WIDTH, height);

  const left = (WIDTH - side) / 2;
  inside(canvas, [left, top, side, side], 8, () => {
    canvas.fillStyle = color;
    canvas.fillRect(left, top, side, side);
    if (cover) drawSquare(canvas, cover, left, top, side);
    else centerText(canvas, letters, font(side * 0.36, 500), '#ffffff', WIDTH / 2, top + side / 2);
  });
}

/** Not every browser can blur; a picture of few points that is blown up looks much the same. */
function drawBlurred(canvas: Canvas, cover: ImageBitmap, height: number): void {
  const points = 12;
  const small = new OffscreenCanvas(points, Math.ceil((points * height) / WIDTH));
  const scale = Math.max(small.width / cover.width, small.height / cover.height);
  const [width, tall] = [cover.width * scale, cover.height * scale];
  const drawing = small.getContext('2d');
  if (!drawing) return;
  drawing.imageSmoothingQuality = 'high';
  drawing.drawImage(cover, (small.width - width) / 2, (small.height - tall) / 2, width, tall);
  canvas.drawImage(small, 0, 0, WIDTH, height);
}

type Text = Readonly<{
  x: number;
  y: number;
  width: number;
  size: number;
  color?: string;
  bold?: boolean;
  lines?: number;
  /** The first line stands at `y` and others below it, instead of all around it. */
  hangs?: boolean;
  align?: 'center' | 'left' | 'right';
}>;

/** A text that fits into its place. */
export function write(canvas: Canvas, text: string, place: Text): void {
  const { x, y, width, color = ink, lines = 1, align = 'center' } = place;
  const weight = place.bold ? 700 : 400;
  const fitted = fitText(canvas, text, { width, lines, size: place.size, weight });
  canvas.font = font(fitted.size, weight);
  canvas.fillStyle = color;
  canvas.textAlign = align;
  canvas.textBaseline = 'middle';
  const above = place.hangs ? 0 : (fitted.lines.length - 1) / 2;
  for (const [index, line] of fitted.lines.entries()) {
    canvas.fillText(line, x, y + (index - above) * fitted.size * 1.25);
  }
}
