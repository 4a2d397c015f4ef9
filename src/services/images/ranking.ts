/*
 * Draws a square grid of game covers as a JPEG, with an optional title band above and a caption
 * box laid over the bottom right corner. Positions are in layout units, 200 to a cell, and one
 * scale set on the canvas turns them into pixels, so covers are read at cell size times that
 * scale. The caption comes last because it overlaps the bottom row.
 */
import { centerText } from '#/extensions/image';
import { createCanvas, drawSquare, font, readPictures, toJpeg } from '#/services/images/canvas';
import type { GameOnCard } from '#/services/images/card';
import { colorsOf, scaleOf } from '#/services/images/sheet';
import { fitText } from '#/services/images/text';

export type RankingToDraw = Readonly<{
  /** Row by row; null leaves a place empty. */
  games: readonly (GameOnCard | null)[];
  title: string;
  caption: string;
  gridSize: number;
  numbered: boolean;
  dark: boolean;
}>;

const CELL = 200;
const NUMBER = 36;

/** The user's best games, numbered from the top left. */
export async function drawRanking(ranking: RankingToDraw): Promise<Blob> {
  const { title, caption, gridSize, numbered } = ranking;
  const width = gridSize * CELL;
  const top = title ? (gridSize === 3 ? 80 : 120) : 0;
  const height = width + top;
  // A titled grid of three is 600 by 680 units, so the scale is 1080 / 600 = 1.8 and the picture
  // becomes 1080 by 1224 pixels.
  const scale = scaleOf(width, height);
  // Games beyond the grid are dropped. A shorter list leaves its last places bare, without
  // numbers, while a null inside the list still gets its number.
  const games = ranking.games.slice(0, gridSize ** 2);
  const covers = await readPictures(
    games.map(game => game?.cover ?? null),
    CELL * scale,
  );
  const { paper, ink } = colorsOf(ranking.dark);
  const canvas = createCanvas(width * scale, height * scale, paper);
  canvas.scale(scale, scale);

  if (title) {
    const room = { width: width * 0.94, lines: 2, size: top * 0.5, weight: 700 };
    const { lines, size: widest } = fitText(canvas, title, room);
    // The band above the covers is too low for two lines of the largest letters.
    const size = Math.min(widest, (top * 0.92) / (lines.length * 1.2));
    for (const [index, line] of lines.entries()) {
      // Lines are spread evenly around the middle of the band: two lines sit 0.6 of the letter
      // size above and below it.
      const y = top / 2 + (index - (lines.length - 1) / 2) * size * 1.2;
      centerText(canvas, line, font(size, 700), ink, width / 2, y);
    }
  }
  for (const [index, game] of games.entries()) {
    const cover = covers[index];
    const x = (index % gridSize) * CELL;
    const y = top + Math.floor(index / gridSize) * CELL;
    if (cover) drawSquare(canvas, cover, x, y, CELL);
    else if (game) {
      canvas.fillStyle = game.color;
      canvas.fillRect(x, y, CELL, CELL);
      const size = font(CELL * 0.36, 500);
      centerText(canvas, game.letters, size, '#ffffff', x + CELL / 2, y + CELL / 2);
    }
    if (!numbered) continue;
    canvas.fillStyle = '#000000';
    canvas.fillRect(x + CELL - NUMBER, y, NUMBER, NUMBER);
    const [middleX, middleY] = [x + CELL - NUMBER / 2, y + NUMBER / 2];
    centerText(canvas, String(index + 1), font(22, 700), '#ffffff', middleX, middleY + 1);
  }
  if (caption) {
    const { lines, size } = fitText(canvas, caption, { width: width * 0.9, lines: 1, size: 20 });
    const text = lines.join(' ');
    // The font has to be set before measuring, as the width of the box follows from it.
    canvas.font = font(size);
    const box = canvas.measureText(text).width + 20;
    canvas.fillStyle = '#000000';
    canvas.fillRect(width - box, height - 34, box, 34);
    centerText(canvas, text, font(size), '#ffffff', width - box / 2, height - 16);
  }
  return toJpeg(canvas);
}
