import { expect, test } from 'vitest';
import { treeRows } from '#/services/images/greeting';
import { arrange } from '#/services/images/mosaic';

const shapes = [
  { width: 100, height: 100 },
  { width: 72, height: 100 },
  { width: 140, height: 100 },
  { width: 60, height: 100 },
];

test.each([
  [1, 1, 10],
  [2, 2, 0],
  [5, 3, 10],
  [23, 5, 20],
])('%i pictures in %i columns fill the whole area undistorted', (count, columns, gap) => {
  const pictures = Array.from({ length: count }, (_, at) => shapes[at % 4] ?? shapes[0]);
  const { areas, height } = arrange(pictures as typeof shapes, columns, 600, gap);
  const covered = areas.reduce((sum, [, , w, h]) => sum + (w + gap) * (h + gap), 0);
  expect(covered).toBeCloseTo((600 - gap) * (height - gap), 3);
  for (const [at, [x, y, width, tall]] of areas.entries()) {
    expect(width / tall).toBeCloseTo((pictures[at]?.width ?? 0) / (pictures[at]?.height ?? 1));
    expect(Math.min(x, y, 600 - x - width, height - y - tall)).toBeGreaterThanOrEqual(gap - 0.001);
  }
});

test('a tree has room for every cover and never gets narrower', () => {
  for (let count = 1; count <= 120; count++) {
    const rows = treeRows(count);
    expect(rows.reduce((sum, row) => sum + row)).toBe(count);
    expect(rows).toEqual(rows.toSorted((a, b) => a - b));
    expect(rows[0]).toBe(1);
  }
});
