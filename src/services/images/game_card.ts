import { type Canvas, createCanvas } from '#/services/images/canvas';
import {
  drawGame,
  type GameOnCard,
  PIXELS,
  paper,
  readCover,
  WIDTH,
  write,
} from '#/services/images/card';

type Fact = Readonly<{ name: string; value: string }>;

type GameCardToDraw = Readonly<{
  game: GameOnCard;
  title: string;
  /** Designers and artists, as far as they are known. */
  people: readonly Fact[];
  /** Figures in rows of three. */
  figures: readonly (readonly Fact[])[];
  rank: string | null;
}>;

const HEIGHT = 480;

/** A card with the main facts about a game. */
export async function drawGameCard(card: GameCardToDraw): Promise<Blob> {
  const { game, title, people, figures, rank } = card;
  const canvas = createCanvas(WIDTH * PIXELS, HEIGHT * PIXELS, paper);
  canvas.scale(PIXELS, PIXELS);
  drawGame(canvas, game, await readCover(game), { height: HEIGHT, top: 28, side: 130 });
  const middle = WIDTH / 2;
  write(canvas, title, {
    x: middle,
    y: 187,
    width: 250,
    size: 20,
    lines: 2,
    color: '#ffffff',
    bold: true,
  });
  let y = 234;
  for (const { name, value } of people) {
    write(canvas, name, { x: middle, y, width: 250, size: 10, bold: true });
    write(canvas, value, {
      x: middle,
      y: y + 15,
      width: 250,
      size: 12,
      lines: 2,
      hangs: true,
      color: '#ffffff',
    });
    y += 50;
  }
  // If people or figures are missing, the others are centred.
  const step = 50;
  const free = HEIGHT - 42 - y - figures.length * step;
  y += free / 2 + 12;
  for (const row of figures) {
    drawFigures(canvas, row, y);
    y += step;
  }
  if (rank) write(canvas, rank, { x: middle, y: HEIGHT - 22, width: 250, size: 12, bold: true });
  return canvas.canvas.convertToBlob({ type: 'image/png' });
}

/** A row of names with their values below, and a line between each two. */
function drawFigures(canvas: Canvas, figures: readonly Fact[], y: number): void {
  const cell = WIDTH / Math.max(3, figures.length);
  const left = (WIDTH - figures.length * cell) / 2;
  for (const [index, { name, value }] of figures.entries()) {
    const x = left + (index + 0.5) * cell;
    const width = cell - 10;
    write(canvas, name, { x, y, width, size: 10 });
    write(canvas, value, { x, y: y + 18, width, size: 17, color: '#ffffff', bold: true });
    if (index === 0) continue;
    canvas.fillStyle = 'rgba(255, 255, 255, 0.4)';
    canvas.fillRect(left + index * cell, y, 0.7, 20);
  }
}
