import type { Stored } from '#/models/repository/record';

/**
 * The changes that really change the row, for a list of them; empty if none does. Most rows are up
 * to date already, and writing them all again is what would take time.
 */
export function differences<Row>(
  row: Stored<Row>,
  changes: Partial<Row>,
): [id: number, changes: Partial<Row>][] {
  // BGG answers 0 or "" where nothing is known, and rows say the same by null.
  const isSame = ([name, value]: [string, unknown]) =>
    (row[name as keyof Row] || null) === (value || null);
  const changed = Object.entries(changes).filter(change => !isSame(change));
  return changed.length > 0 ? [[row.id, Object.fromEntries(changed) as Partial<Row>]] : [];
}
