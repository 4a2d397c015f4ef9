/*
 * Checks the order in which `nextCell` leads through the score sheet, with two players and two
 * lines. Each case gives the points, the current cell and the cell expected next.
 */
import { expect, test } from 'vitest';
import type { FinalScoringState } from '#/models/final_scoring_state';
import { type Cell, nextCell } from './next_cell';

/**
 * Builds just the fields `nextCell` reads, hence the cast. Lines get the ids 10 and 11.
 */
const sheetOf = (id: number, points: readonly (number | null)[]) =>
  ({
    playersPlays: { id },
    categories: points.map((each, index) => ({ id: index + 10, points: each })),
  }) as unknown as FinalScoringState;

const cell = (resultId: number, categoryId: number): Cell => ({ resultId, categoryId });

test.each([
  [
    'the next player in the line',
    [
      [1, null],
      [null, null],
    ],
    cell(1, 10),
    cell(2, 10),
  ],
  [
    'the next line',
    [
      [1, null],
      [2, null],
    ],
    cell(2, 10),
    cell(1, 11),
  ],
  [
    'past what is filled in',
    [
      [null, 1],
      [3, null],
    ],
    cell(1, 11),
    cell(2, 11),
  ],
  [
    'back to what was left out',
    [
      [null, 1],
      [3, 4],
    ],
    cell(2, 11),
    cell(1, 10),
  ],
  [
    'nowhere when all is there',
    [
      [1, 1],
      [3, null],
    ],
    cell(2, 11),
    null,
  ],
] as const)('the way leads to %s', (_, points, current, next) => {
  const sheets = points.map((each, index) => sheetOf(index + 1, each));
  expect(nextCell(sheets, current)).toEqual(next);
});
