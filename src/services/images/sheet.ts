import { centerText } from '#/extensions/image';
import { sum } from '#/extensions/list';
import { type Canvas, createCanvas, font, toJpeg } from '#/services/images/canvas';
import { fitText } from '#/services/images/text';

/** The frame around the games of a shared picture. */
export type Heading = Readonly<{
  title: string | null;
  subtitle: string | null;
  caption: string | null;
  dark: boolean;
}>;

/** All sizes in units of the layout, whatever number of pixels a unit becomes. */
export type Content = Readonly<{ width: number; height: number; draw: (canvas: Canvas) => void }>;

/** Networks show pictures this wide: a smaller one would be blown up, its texts with it. */
const SHARP_WIDTH = 1080;
/** Phones refuse to draw larger pictures. */
const MOST_PIXELS = 16_000_000;
const LINE_HEIGHT = 1.25;

export const colorsOf = (dark: boolean) =>
  dark
    ? { paper: '#000000', ink: '#ffffff', faint: '#b3b3b3' }
    : { paper: '#ffffff', ink: '#000000', faint: '#595959' };

/** The pixels of a unit. */
export const scaleOf = (width: number, height: number): number =>
  Math.min(Math.max(1, SHARP_WIDTH / width), Math.sqrt(MOST_PIXELS / (width * height)));

/** Draws a title above the content and a caption below it. */
export async function drawSheet(heading: Heading, content: Content): Promise<Blob> {
  const { width } = content;
  const { paper, ink, faint } = colorsOf(heading.dark);
  const measuring = createCanvas(1, 1);
  const fit = (text: string | null, size: number, weight: number, color: string) => {
    if (!text?.trim()) return [];
    const room = { width: width * 0.92, lines: 3, size: width * size, weight };
    const fitted = fitText(measuring, text.trim(), room);
    return fitted.lines.map(line => ({ line, size: fitted.size, weight, color }));
  };
  const lines = [
    ...fit(heading.title, 0.06, 700, ink),
    ...fit(heading.subtitle, 0.038, 400, faint),
  ];
  const margin = width * 0.025;
  const above = lines.length > 0 ? 2 * margin + sum(lines.map(line => line.size * LINE_HEIGHT)) : 0;
  const below = heading.caption ? width * 0.055 : 0;

  const height = above + content.height + below;
  const scale = scaleOf(width, height);
  const canvas = createCanvas(width * scale, height * scale, paper);
  canvas.scale(scale, scale);

  let y = margin;
  for (const { line, size, weight, color } of lines) {
    centerText(canvas, line, font(size, weight), color, width / 2, y + (size * LINE_HEIGHT) / 2);
    y += size * LINE_HEIGHT;
  }
  canvas.save();
  canvas.translate(0, above);
  content.draw(canvas);
  canvas.restore();

  if (heading.caption) {
    drawSignature(canvas, heading.caption, { width, y: height - below / 2, color: faint });
  }
  return toJpeg(canvas);
}

/** In the lower right corner. */
export function drawSignature(
  canvas: Canvas,
  text: string,
  { width, y, color }: Readonly<{ width: number; y: number; color: string }>,
): void {
  const { lines, size } = fitText(canvas, text, {
    width: width * 0.92,
    lines: 1,
    size: width * 0.03,
  });
  canvas.font = font(size);
  canvas.fillStyle = color;
  canvas.textAlign = 'right';
  canvas.textBaseline = 'middle';
  canvas.fillText(lines.join(' '), width * 0.975, y);
}
