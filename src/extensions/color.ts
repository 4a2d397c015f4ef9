/**
 * A colour is CSS text, "#rrggbb" or "#rrggbbaa". The database and backups keep colours as
 * "aarrggbb": `hex` writes that form and `toColor` of `string.ts` reads it.
 */

const channels = (color: string): number[] =>
  [1, 3, 5].map(start => Number.parseInt(color.slice(start, start + 2), 16));

/**
 * Black or white for icons and large letters on the colour: from 24 pixels, or 18.66 if they are bold. White is
 * preferred on strong colours. Smaller letters need `groundOfText`.
 */
export function contrastColor(color: string): '#000000' | '#ffffff' {
  const [red = 0, green = 0, blue = 0] = channels(color);
  const isBright = 299 * red + 587 * green + 114 * blue >= 128_000;
  return isBright || luminance(color) > 0.3 ? '#000000' : '#ffffff';
}

/** The colour as a ground for letters of any size, darkened where white ones would be too faint, and their colour. */
export function groundOfText(color: string): { backgroundColor: string; color: string } {
  const front = contrastColor(color);
  return { backgroundColor: front === '#ffffff' ? dimmed(color, 0.18) : color, color: front };
}

/** The colour, darkened to this luminance if it is brighter. */
export function dimmed(color: string, limit: number): string {
  let shown = color;
  while (luminance(shown) > limit) shown = manipulateColor(shown, 0.95);
  return shown;
}

/** The contrast between two colours: text needs 4.5. */
export function contrast(one: string, other: string): number {
  const [dark = 0, bright = 0] = [luminance(one), luminance(other)].sort((a, b) => a - b);
  return (bright + 0.05) / (dark + 0.05);
}

/** The luminance of a colour, from 0 to 1. */
function luminance(color: string): number {
  const [red = 0, green = 0, blue = 0] = channels(color).map(channel =>
    channel <= 10 ? channel / 3295 : ((channel / 255 + 0.055) / 1.055) ** 2.4,
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

export const hex = (color: string): string =>
  ((color.slice(7) || 'ff') + color.slice(1, 7)).toLowerCase();

/** A factor below 1 darkens the colour, one above 1 lightens it. */
export const manipulateColor = (color: string, factor: number): string =>
  change(color, channel => channel * factor);

/** The colour with this part of white in it, from 0 to 1. */
export const lightened = (color: string, white: number): string =>
  change(color, channel => channel + (255 - channel) * white);

function change(color: string, of: (channel: number) => number): string {
  const changed = channels(color).map(channel =>
    Math.min(255, Math.max(0, Math.round(of(channel))))
      .toString(16)
      .padStart(2, '0'),
  );
  return `#${changed.join('')}${color.slice(7)}`;
}

/** A muted colour, dark enough for white letters. The same name always gives the same colour. */
export function colorOfName(name: string): string {
  const hue = [...name].reduce((sum, letter) => (sum * 31 + (letter.codePointAt(0) ?? 0)) % 360, 7);
  return `hsl(${hue} 38% 32%)`;
}
