import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { ResSvg } from '#/res/res_svg';

test.each(Object.entries(ResSvg))('the picture %s can be drawn as it says', (_, picture) => {
  const svg = readFileSync(`public/${picture.asset}`, 'utf8');
  expect(svg.includes('currentColor')).toBe(picture.tinted);
  expect(/#[\da-f]{3}/.test(svg)).toBe(!picture.tinted);
});
