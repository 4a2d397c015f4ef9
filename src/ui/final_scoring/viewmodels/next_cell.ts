import type { FinalScoringState } from '#/models/final_scoring_state';

/** One player's points in one line of the score sheet. */
export type Cell = Readonly<{ resultId: number; categoryId: number }>;

/**
 * The next empty cell: at the table a line is counted for everybody before the next one begins.
 * null when all others are filled in.
 */
export function nextCell(sheets: readonly FinalScoringState[], current: Cell): Cell | null {
  const lines = sheets[0]?.categories ?? [];
  const cells = lines.flatMap((category, line) =>
    sheets.map(({ playersPlays, categories }) => ({
      cell: { resultId: playersPlays.id, categoryId: category.id },
      isEmpty: categories[line]?.points == null,
    })),
  );
  const position = cells.findIndex(
    ({ cell }) => cell.resultId === current.resultId && cell.categoryId === current.categoryId,
  );
  const others = [...cells.slice(position + 1), ...cells.slice(0, position)];
  return others.find(({ isEmpty }) => isEmpty)?.cell ?? null;
}
