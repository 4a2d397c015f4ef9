/*
 * Draws a picture pixel by pixel and packs it as a PNG. The seed settles colors and shapes first;
 * then colorAt is asked for each pixel, with x and y as shares of width and height, so the same
 * scene fits any size. The rows are compressed and wrapped into the chunks that the format asks
 * for.
 */
import { crc32, deflateSync } from 'node:zlib';
import { chance } from '#/services/demo/chance';

type Color = readonly [number, number, number];

/** A landscape with a pawn in it: each number gives another one, always the same. */
export function drawPicture(seed: number, width: number, height: number): Buffer {
  const luck = chance(seed);
  const hue = luck.between(0, 359);
  const sky = [color(hue, 0.55, 0.45), color(hue + 40, 0.7, 0.8)] as const;
  const hills = [color(hue + 150, 0.35, 0.45), color(hue + 170, 0.45, 0.28)] as const;
  const sun = { x: luck.between(20, 80) / 100, y: luck.between(15, 40) / 100 };
  const waves = [0, 1].map(() => ({ at: luck.between(0, 62) / 10, width: luck.between(4, 9) }));
  const middle = luck.between(25, 75) / 100;
  const pawn = { x: middle, head: { x: middle, y: 0.52 }, color: color(hue + 200, 0.75, 0.6) };

  // The radius is a share of the width, so the vertical distance is converted to that scale;
  // otherwise circles would be squashed. At 200 by 100, a y distance of 0.2 counts as 0.1.
  const isNear = (x: number, y: number, center: { x: number; y: number }, radius: number) =>
    (x - center.x) ** 2 + (((y - center.y) * height) / width) ** 2 < radius ** 2;

  const colorAt = (x: number, y: number): Color => {
    // Shapes are tested from front to back and the first hit wins: pawn, near hills, far hills,
    // sun, sky.
    const head = isNear(x, y, pawn.head, 0.085);
    // The body widens downwards, from 0.035 on either side to about 0.143 at its foot.
    const body = y > 0.56 && y < 0.86 && Math.abs(x - pawn.x) < 0.035 + (y - 0.56) ** 2 * 1.2;
    if (head || body) return pawn.color;
    for (const i of [1, 0] as const) {
      const wave = waves[i] ?? { at: 0, width: 5 };
      if (y > 0.62 + i * 0.16 + Math.sin(x * wave.width + wave.at) * 0.07) return hills[i];
    }
    if (isNear(x, y, sun, 0.12)) return [255, 244, 214];
    return mix(sky[0], sky[1], y / 0.8);
  };

  const rows = Array.from({ length: height }, (_, y) => {
    // The extra first byte stays zero, which tells PNG readers that the row is unfiltered.
    const row = Buffer.alloc(1 + width * 3);
    for (let x = 0; x < width; x++) row.set(colorAt(x / width, y / height), 1 + x * 3);
    return row;
  });
  return png(width, height, Buffer.concat(rows));
}

const mix = (from: Color, to: Color, share: number): Color => [
  from[0] + (to[0] - from[0]) * share,
  from[1] + (to[1] - from[1]) * share,
  from[2] + (to[2] - from[2]) * share,
];

function color(hue: number, saturation: number, lightness: number): Color {
  const part = (n: number) => {
    // The remainder lets hues above 359 wrap round, which the callers' additions rely on. Hue 0
    // with saturation 1 and lightness 0.5 gives 255, 0, 0.
    const k = (n + hue / 30) % 12;
    const spread = saturation * Math.min(lightness, 1 - lightness);
    return 255 * (lightness - spread * Math.max(-1, Math.min(k - 3, 9 - k, 1)));
  };
  return [part(0), part(8), part(4)];
}

/** Rows of red, green and blue bytes, each after a zero. */
function png(width: number, height: number, rows: Buffer): Buffer {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  // Eight bits per channel, in red, green and blue without alpha. The three bytes after them stay
  // zero: standard compression and filtering, no interlacing.
  header.set([8, 2], 8);
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

function chunk(type: string, data: Buffer): Buffer {
  const length = Buffer.alloc(4);
  length.writeUInt32BE(data.length);
  // The checksum covers type and data, but the length counts the data alone.
  const content = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const sum = Buffer.alloc(4);
  sum.writeUInt32BE(crc32(content));
  return Buffer.concat([length, content, sum]);
}
