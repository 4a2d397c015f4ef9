import { type Canvas, font } from '#/services/images/canvas';

/** The parts of a canvas that are needed to measure a text. */
type Measuring = Pick<Canvas, 'font' | 'measureText'>;

type FittedText = Readonly<{ lines: readonly string[]; size: number }>;

type Room = Readonly<{ width: number; lines: number; size: number; weight?: number }>;

/**
 * Finds the lines and the font size with which a text fits into its room: it may shrink by almost
 * half, and what is still too long then is cut.
 */
export function fitText(canvas: Measuring, text: string, room: Room): FittedText {
  for (let size = room.size; ; size *= 0.9) {
    canvas.font = font(size, room.weight);
    const lines = wrap(canvas, text, room.width);
    const fits = lines.every(line => canvas.measureText(line).width <= room.width);
    if (fits && lines.length <= room.lines)
      return { lines: balance(canvas, text, lines, room.width), size };
    if (size < room.size * 0.6) {
      const full = lines.slice(0, room.lines - 1);
      const last = lines.slice(room.lines - 1).join(' ');
      return { lines: [...full, last].map(line => shorten(canvas, line, room.width)), size };
    }
  }
}

/** A word that is longer than the line stays whole. */
function wrap(canvas: Measuring, text: string, width: number): string[] {
  const lines: string[] = [];
  for (const word of text.trim().split(/\s+/)) {
    const line = lines.at(-1);
    if (line !== undefined && canvas.measureText(`${line} ${word}`).width <= width) {
      lines[lines.length - 1] = `${line} ${word}`;
    } else {
      lines.push(word);
    }
  }
  return lines;
}

/** Makes the lines about equally long, so that no single word is left for the last one. */
function balance(
  canvas: Measuring,
  text: string,
  lines: readonly string[],
  width: number,
): readonly string[] {
  if (lines.length === 1) return lines;
  const narrower = [0.6, 0.7, 0.8, 0.9].map(share => wrap(canvas, text, width * share));
  return narrower.find(each => each.length === lines.length) ?? lines;
}

/** Cuts between characters as people see them, never inside of an emoji. */
function shorten(canvas: Measuring, text: string, width: number): string {
  if (canvas.measureText(text).width <= width) return text;
  const letters = [...new Intl.Segmenter().segment(text)].map(({ segment }) => segment);
  while (letters.length > 1 && canvas.measureText(`${letters.join('').trim()}…`).width > width) {
    letters.pop();
  }
  return `${letters.join('').trim()}…`;
}
