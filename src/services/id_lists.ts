import type { Value } from '#/models/repository/record';
import { readIds } from '#/models/stored_values';
import type { Database } from '#/services/database';

/**
 * After two records became one: wherever a list of ids ("3,7,12") in the column names the old one,
 * it names the new one from now on, once. Ask it with the handle of the transaction that merges.
 */
export async function replaceInIdLists(
  transaction: Database,
  table: string,
  column: string,
  oldId: number,
  newId: number,
  condition = 'true',
): Promise<void> {
  const rows = await transaction.all(
    `SELECT id, ${column} AS ids FROM ${table} WHERE ${condition}`,
  );
  for (const { id, ids } of rows as { id: Value; ids: string | null }[]) {
    const old = readIds(ids);
    if (!old.includes(oldId)) continue;
    const list = new Set(old.map(each => (each === oldId ? newId : each)));
    await transaction.run(`UPDATE ${table} SET ${column} = ? WHERE id = ?`, [
      [...list].join(','),
      id,
    ]);
  }
}
