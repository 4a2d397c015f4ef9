import { centerText } from '#/extensions/image';
import {
  type Canvas,
  createCanvas,
  font,
  inside,
  readPictures,
  toJpeg,
} from '#/services/images/canvas';
import { drawSignature } from '#/services/images/sheet';
import { fitText } from '#/services/images/text';
import { drawCover, type Tile } from '#/services/images/tiles';

type GreetingToDraw = Readonly<{
  tiles: readonly Tile[];
  title: string | null;
  caption: string;
}>;

const WIDTH = 1080;
const HEIGHT = 1350;
const GROUND = 1230;

/** A tree of covers in a winter night. */
export async function drawGreeting({ tiles, title, caption }: GreetingToDraw): Promise<Blob> {
  const covers = await readPictures(
    tiles.map(({ cover }) => cover),
    300,
  );
  const canvas = createCanvas(WIDTH, HEIGHT);
  drawNight(canvas);
  const top = title ? 245 : 90;
  if (title) {
    const room = { width: WIDTH * 0.88, lines: 2, size: 76, weight: 700 };
    const { lines, size } = fitText(canvas, title, room);
    for (const [index, line] of lines.entries()) {
      const y = 105 + (index - (lines.length - 1) / 2) * size * 1.15;
      centerText(canvas, line, font(size, 700), '#ffffff', WIDTH / 2, y);
    }
  }
  drawTree(canvas, tiles, covers, top);
  drawSignature(canvas, caption, { width: WIDTH, y: HEIGHT - 45, color: '#3d5573' });
  return toJpeg(canvas);
}

function drawNight(canvas: Canvas): void {
  const sky = canvas.createLinearGradient(0, 0, 0, GROUND);
  sky.addColorStop(0, '#0a1730');
  sky.addColorStop(1, '#2d5288');
  canvas.fillStyle = sky;
  canvas.fillRect(0, 0, WIDTH, HEIGHT);
  canvas.fillStyle = '#ffffff';
  for (let flake = 0; flake < 170; flake++) {
    canvas.globalAlpha = 0.2 + 0.6 * Math.random();
    disc(canvas, Math.random() * WIDTH, Math.random() * GROUND, 2 + 4 * Math.random());
  }
  canvas.globalAlpha = 1;
  canvas.fillStyle = '#eef4fb';
  canvas.beginPath();
  canvas.ellipse(WIDTH / 2, GROUND + 260, WIDTH * 0.95, 300, 0, 0, 2 * Math.PI);
  canvas.fill();
}

function drawTree(
  canvas: Canvas,
  tiles: readonly Tile[],
  covers: readonly (ImageBitmap | null)[],
  highest: number,
): void {
  const rows = treeRows(tiles.length);
  const storeys = rows.length;
  // Above the covers is the tip, below them the trunk, each about one cover high.
  const height = storeys + 1.8;
  const cell = Math.min((GROUND - highest) / height, (WIDTH * 0.92) / (storeys + 1.7));
  const top = GROUND - height * cell;
  const middle = WIDTH / 2;
  const first = top + 1.1 * cell;
  const bottom = first + storeys * cell;
  canvas.fillStyle = '#6b4226';
  canvas.fillRect(middle - cell * 0.2, bottom, cell * 0.4, GROUND - bottom + 10);
  canvas.fillStyle = '#1d6b3c';
  for (let row = storeys; row >= 0; row--) drawBranches(canvas, top + row * cell, row, cell);
  drawStar(canvas, middle, top, Math.min(60, cell * 0.5));

  const waiting = tiles.entries();
  for (const [row, count] of rows.entries()) {
    // A row with a cover less is as wide as if it had it, so that the tree keeps its shape.
    const slot = ((row + 1) * cell) / count;
    for (let column = 0; column < count; column++) {
      const [index, tile] = waiting.next().value as [number, Tile];
      const side = cell * 0.92;
      const x = middle + (column + 0.5 - count / 2) * slot - side / 2;
      const y = first + row * cell;
      inside(canvas, [x, y, side, side], side * 0.06, () =>
        drawCover(canvas, tile, covers[index] ?? null, x, y, side),
      );
    }
  }
}

/** One storey of the tree, wider below than above. */
function drawBranches(canvas: Canvas, top: number, row: number, cell: number): void {
  const above = (row * cell) / 2;
  const below = above + cell * 0.85;
  canvas.beginPath();
  canvas.moveTo(WIDTH / 2 - above, top);
  canvas.lineTo(WIDTH / 2 + above, top);
  canvas.lineTo(WIDTH / 2 + below, top + cell * 1.12);
  canvas.lineTo(WIDTH / 2 - below, top + cell * 1.12);
  canvas.fill();
}

/** How many covers each row has, from the tip down: 1, 2, 3 ..., and for odd numbers a few less. */
export function treeRows(count: number): number[] {
  const rows = Math.ceil((Math.sqrt(8 * count + 1) - 1) / 2);
  const missing = (rows * (rows + 1)) / 2 - count;
  return Array.from({ length: rows }, (_, row) => (row < rows - missing ? row + 1 : row));
}

function drawStar(canvas: Canvas, x: number, y: number, radius: number): void {
  canvas.fillStyle = '#ffd54a';
  canvas.beginPath();
  for (let point = 0; point < 10; point++) {
    const angle = (Math.PI * (point - 2.5)) / 5;
    const distance = point % 2 === 0 ? radius : radius * 0.45;
    canvas.lineTo(x + distance * Math.cos(angle), y + distance * Math.sin(angle));
  }
  canvas.fill();
}

function disc(canvas: Canvas, x: number, y: number, radius: number): void {
  canvas.beginPath();
  canvas.arc(x, y, radius, 0, 2 * Math.PI);
  canvas.fill();
}
