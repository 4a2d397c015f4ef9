/*
 * Compares the pictures of both collections with the files in the image folder.
 */
import { readdirSync } from 'node:fs';
import { expect, test } from 'vitest';
import { NekoSvg } from '#/res/neko_svg';
import { ResSvg } from '#/res/res_svg';

test('every picture has its own drawing, and every drawing is used', () => {
  const pictures = [...Object.values(ResSvg), ...Object.values(NekoSvg)];
  const drawings = new Set(pictures.map(({ drawing }) => drawing));
  // A picture whose file is not found gets an empty drawing.
  expect(drawings).not.toContain('');
  expect(drawings.size).toBe(pictures.length);
  expect(drawings.size).toBe(readdirSync('src/res/images').length);
});
