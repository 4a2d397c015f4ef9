import { readdirSync } from 'node:fs';
import { expect, test } from 'vitest';
import { ResSvg } from '#/res/res_svg';

test('every picture has its own drawing, and every drawing is used', () => {
  const drawings = new Set(Object.values(ResSvg).map(({ drawing }) => drawing));
  expect(drawings).not.toContain('');
  expect(drawings.size).toBe(Object.keys(ResSvg).length);
  expect(drawings.size).toBe(readdirSync('src/res/images').length);
});
