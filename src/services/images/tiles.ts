/*
 * Draws two kinds of shared picture from the same tiles: covers packed edge to edge with a badge
 * on each, and spaced covers with a text below. Both read the covers first, then hand drawSheet a
 * size and a draw callback. drawSheet adds the heading, moves the origin below it and runs the
 * callback, so positions here start at 0 under the heading. The callback is synchronous, which is
 * why the pictures must be loaded beforehand.
 */
import { groundOfText } from '#/extensions/color';
import { centerText, drawBubble } from '#/extensions/image';
import { type Canvas, drawSquare, font, inside, readPictures } from '#/services/images/canvas';
import { cellAt, columnsFor } from '#/services/images/covers';
import { colorsOf, drawSheet, type Heading, scaleOf } from '#/services/images/sheet';
import { fitText } from '#/services/images/text';

/** A game with something written to it. Without a cover its name stands there instead. */
export type Tile = Readonly<{
  cover: Blob | null;
  name: string;
  color: string;
  label: string;
}>;

export type Bubble = Readonly<{ value: string; caption: string; color: string }>;

type SummaryToDraw = Readonly<{
  heading: Heading;
  tiles: readonly Tile[];
  bubbles: readonly Bubble[];
  /**
   * Side of a tile in layout units; the width of the picture is this times the number of columns.
   */
  cell: number;
}>;

/** Covers with a number on each, under a row of bubbles with the totals. */
export async function drawSummary(summary: SummaryToDraw): Promise<Blob> {
  const { heading, tiles, bubbles, cell } = summary;
  const columns = columnsFor(tiles.length);
  const width = columns * cell;
  const covers = await readCovers(tiles, cell, width);
  const radius = width * 0.105;
  // A bubble is two radii high, so this leaves a quarter of a radius free above and below it.
  // Without bubbles the covers start at the top.
  const top = bubbles.length > 0 ? 2.5 * radius : 0;
  return drawSheet(heading, {
    width,
    height: top + Math.ceil(tiles.length / columns) * cell,
    draw: canvas => {
      for (const [index, bubble] of bubbles.entries()) {
        // Each bubble is centred in an equal share of the width: four of them sit at 1/8, 3/8, 5/8
        // and 7/8.
        const x = (width * (index + 0.5)) / bubbles.length;
        drawTotal(canvas, bubble, x, top / 2, radius);
      }
      for (const [index, tile] of tiles.entries()) {
        const place = cellAt(index, tiles.length, columns);
        const [x, y] = [place.x * cell, top + place.y * cell];
        drawCover(canvas, tile, covers[index] ?? null, x, y, cell);
        // The two limits meet at three columns. With fewer, the share of the whole width keeps
        // badges on large covers small; with more, the cell decides.
        drawBadge(canvas, tile.label, x + cell, y + cell, Math.min(cell * 0.12, width * 0.04));
      }
    },
  });
}

function drawTotal(canvas: Canvas, bubble: Bubble, x: number, y: number, radius: number): void {
  const room = { width: radius * 1.6, lines: 1 };
  const value = fitText(canvas, bubble.value, { ...room, size: radius * 0.62, weight: 700 });
  const caption = fitText(canvas, bubble.caption, { ...room, size: radius * 0.32 });
  const { backgroundColor, color } = groundOfText(bubble.color);
  drawBubble(canvas, {
    x,
    y,
    radius,
    color: backgroundColor,
    textColor: color,
    value: value.lines.join(' '),
    valueFont: font(value.size, 700),
    caption: caption.lines.join(' '),
    captionFont: font(caption.size),
  });
}

/** A label in the lower right corner of a cover. */
function drawBadge(
  canvas: Canvas,
  text: string,
  right: number,
  bottom: number,
  size: number,
): void {
  // Measuring uses the font set here, which must match the one the text is drawn with below.
  canvas.font = font(size, 700);
  const width = canvas.measureText(text).width + size * 0.9;
  const height = size * 1.5;
  const margin = size * 0.35;
  const [x, y] = [right - margin - width, bottom - margin - height];
  canvas.fillStyle = 'rgba(0, 0, 0, 0.78)';
  canvas.beginPath();
  canvas.roundRect(x, y, width, height, height / 2);
  canvas.fill();
  centerText(canvas, text, font(size, 700), '#ffffff', x + width / 2, y + height / 2);
}

type LabelsToDraw = Pick<SummaryToDraw, 'heading' | 'tiles'>;

/** Covers with a text under each. */
export async function drawLabels({ heading, tiles }: LabelsToDraw): Promise<Blob> {
  const width = 640;
  const columns = Math.min(8, columnsFor(tiles.length));
  const cell = width / columns;
  const gap = cell * 0.08;
  // The sides and the gaps around them add up to the full width: with four columns the cell is
  // 160, the gap 12.8 and the side 144, and 4 * 144 + 5 * 12.8 = 640.
  const side = cell - gap - gap / columns;
  const labelSize = Math.min(side * 0.12, 26);
  const row = side + labelSize * 2.1;
  const covers = await readCovers(tiles, cell, width);
  const { ink } = colorsOf(heading.dark);
  return drawSheet(heading, {
    width,
    height: Math.ceil(tiles.length / columns) * row + gap,
    draw: canvas => {
      for (const [index, tile] of tiles.entries()) {
        const place = cellAt(index, tiles.length, columns);
        const [x, y] = [gap + place.x * (side + gap), gap + place.y * row];
        inside(canvas, [x, y, side, side], side * 0.04, () =>
          drawCover(canvas, tile, covers[index] ?? null, x, y, side),
        );
        // A long label shrinks or is cut on its own, while the row height and the middle of the
        // text come from labelSize, so rows stay aligned.
        const { lines, size } = fitText(canvas, tile.label, {
          width: side,
          lines: 1,
          size: labelSize,
        });
        const middle = y + side + labelSize * 0.85;
        centerText(canvas, lines.join(' '), font(size), ink, x + side / 2, middle);
      }
    },
  });
}

/**
 * The final scale also depends on the height of the heading, which drawSheet works out later, so a
 * square picture of this width serves as the estimate. At a width of 640 the scale is 1.6875, and
 * a cell of 160 is read at 270 pixels.
 */
const readCovers = (tiles: readonly Tile[], cell: number, width: number) =>
  readPictures(
    tiles.map(({ cover }) => cover),
    cell * scaleOf(width, width),
  );

export function drawCover(
  canvas: Canvas,
  { name, color }: Tile,
  cover: ImageBitmap | null,
  x: number,
  y: number,
  side: number,
): void {
  if (cover) {
    drawSquare(canvas, cover, x, y, side);
    return;
  }
  // Ground and letters take their colours from the same result, so they have to be used as a pair.
  const ground = groundOfText(color);
  canvas.fillStyle = ground.backgroundColor;
  canvas.fillRect(x, y, side, side);
  const room = { width: side * 0.84, lines: 4, size: side * 0.13, weight: 700 };
  const { lines, size } = fitText(canvas, name, room);
  for (const [index, line] of lines.entries()) {
    // Centres the block of lines on the cover: a single line has offset 0, three lines have -1, 0
    // and 1 line heights.
    const middle = y + side / 2 + (index - (lines.length - 1) / 2) * size * 1.25;
    centerText(canvas, line, font(size, 700), ground.color, x + side / 2, middle);
  }
}
