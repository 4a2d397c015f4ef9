/*
 * Compares the h-index and its progress with a slow count made straight from the definition, over
 * many generated lists, and then with a few values worked out by hand.
 */
import { expect, test } from 'vitest';
import { chance } from '#/services/demo/chance';
import { getHIndex, getHIndexProgress } from './info_game';

const games = (...counts: number[]) => counts.map(playsCount => ({ playsCount }));

/** By the definition: try every h, and count plays one by one. */
function slowly(counts: readonly number[]) {
  const reaches = (h: number) => counts.filter(count => count >= h).length >= h;
  let hIndex = 0;
  while (reaches(hIndex + 1)) hIndex++;

  // The next index needs `next` games with `next` plays each, so the most played games are taken
  // first and plays beyond `next` in one game do not count.
  const next = hIndex + 1;
  const left = [...counts];
  let useful = 0;
  for (let game = 0; game < next && left.length > 0; game++) {
    const most = Math.max(...left);
    left.splice(left.indexOf(most), 1);
    for (let play = 1; play <= most && play <= next; play++) useful++;
  }
  // The divisor is (h + 1)² − h², the plays that the next index needs on top of the present one.
  return { hIndex, progress: hIndex + (useful - hIndex * hIndex) / (2 * hIndex + 1) };
}

test('the h-index and its progress agree with their definition', () => {
  const luck = chance(1);
  for (let run = 0; run < 500; run++) {
    const counts = Array.from({ length: luck.between(0, 24) }, () => luck.between(0, 29));
    const { hIndex, progress } = slowly(counts);
    expect(getHIndex(games(...counts)), `plays ${counts}`).toBe(hIndex);
    expect(getHIndexProgress(games(...counts)), `plays ${counts}`).toBeCloseTo(progress, 10);
  }
});

test('progress starts at the h-index and stays below the next one', () => {
  expect(getHIndexProgress([])).toBe(0);
  expect(getHIndexProgress(games(1))).toBe(1);
  expect(getHIndexProgress(games(5))).toBeCloseTo(1 + 1 / 3);
  // With h = 3, the plays useful for 4 are 4 + 4 + 3 + 1 = 12; 9 belong to the present index,
  // which leaves 3 of 7.
  expect(getHIndexProgress(games(5, 4, 3, 1))).toBeCloseTo(3 + 3 / 7);
});
