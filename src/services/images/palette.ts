import { hex } from '#/extensions/color';
import type { ImagePaletteInfo } from '#/models/image_palette_info';

type Swatch = Readonly<{
  rgb: readonly number[];
  saturation: number;
  lightness: number;
  count: number;
}>;

/** The wanted lightness and saturation of a colour, with their limits. */
type Wish = Readonly<{ lightness: number; darkest: number; lightest: number }>;

const MUTED: Wish = { lightness: 0.5, darkest: 0.3, lightest: 0.7 };
const DARK_MUTED: Wish = { lightness: 0.26, darkest: 0, lightest: 0.45 };
const SATURATION = { wanted: 0.3, most: 0.4 };

/** The main colours of red, green, blue and alpha bytes, as the database keeps colours. */
export function findColors(
  pixels: Uint8ClampedArray,
): Pick<ImagePaletteInfo, 'dominantColor' | 'mutedColor' | 'darkMutedColor'> {
  const swatches = findSwatches(pixels).sort((a, b) => b.count - a.count);
  const most = swatches[0]?.count ?? 1;
  const best = ({ lightness, darkest, lightest }: Wish): Swatch | undefined => {
    const score = (swatch: Swatch) =>
      3 * (1 - Math.abs(swatch.saturation - SATURATION.wanted)) +
      6 * (1 - Math.abs(swatch.lightness - lightness)) +
      swatch.count / most;
    return swatches
      .filter(({ saturation }) => saturation <= SATURATION.most)
      .filter(swatch => swatch.lightness >= darkest && swatch.lightness <= lightest)
      .sort((a, b) => score(b) - score(a))[0];
  };
  return {
    dominantColor: text(swatches[0]),
    mutedColor: text(best(MUTED)),
    darkMutedColor: text(best(DARK_MUTED)),
  };
}

/** Groups similar colours: those with the same upper four bits of red, green and blue. */
function findSwatches(pixels: Uint8ClampedArray): Swatch[] {
  const groups = new Map<number, { sums: [number, number, number]; count: number }>();
  for (let at = 0; at < pixels.length; at += 4) {
    const [red = 0, green = 0, blue = 0, alpha = 0] = pixels.subarray(at, at + 4);
    if (alpha < 128) continue;
    const key = ((red >> 4) << 8) | ((green >> 4) << 4) | (blue >> 4);
    const group = groups.get(key) ?? { sums: [0, 0, 0], count: 0 };
    group.sums[0] += red;
    group.sums[1] += green;
    group.sums[2] += blue;
    group.count++;
    groups.set(key, group);
  }
  return [...groups.values()].map(({ sums, count }) => {
    const rgb = sums.map(sum => Math.round(sum / count));
    const lightest = Math.max(...rgb) / 255;
    const darkest = Math.min(...rgb) / 255;
    const lightness = (lightest + darkest) / 2;
    const range = 1 - Math.abs(2 * lightness - 1);
    return { rgb, lightness, saturation: range && (lightest - darkest) / range, count };
  });
}

const text = (swatch: Swatch | undefined): string | null =>
  swatch
    ? hex(`#${swatch.rgb.map(channel => channel.toString(16).padStart(2, '0')).join('')}`)
    : null;
