/**
 * A colour is CSS text, "#rrggbb" or "#rrggbbaa". The database and backups keep colours as
 * "aarrggbb": `hex` writes that form and `toColor` of `string.ts` reads it.
 */

const channels = (color: string): number[] =>
  [1, 3, 5].map(start => Number.parseInt(color.slice(start, start + 2), 16));

/** Black or white, whichever can be read on the colour. */
export function contrastColor(color: string): '#000000' | '#ffffff' {
  const [red = 0, green = 0, blue = 0] = channels(color);
  return 299 * red + 587 * green + 114 * blue >= 128_000 ? '#000000' : '#ffffff';
}

export const hex = (color: string): string =>
  ((color.slice(7) || 'ff') + color.slice(1, 7)).toLowerCase();

/** A factor below 1 darkens the colour, one above 1 lightens it. */
export function manipulateColor(color: string, factor: number): string {
  const changed = channels(color).map(channel =>
    Math.min(255, Math.max(0, Math.round(channel * factor)))
      .toString(16)
      .padStart(2, '0'),
  );
  return `#${changed.join('')}${color.slice(7)}`;
}

/** A quiet colour, dark enough for white letters, that always comes with the same name. */
export function colorOfName(name: string): string {
  const hue = [...name].reduce((sum, letter) => (sum * 31 + (letter.codePointAt(0) ?? 0)) % 360, 7);
  return `hsl(${hue} 38% 32%)`;
}
