import type { Values } from '#/models/repository/record';
import { Backup, type BackupList } from '#/services/backup/backup';

const withIds = (rows: readonly Values[]) => rows.map((row, i) => ({ id: i + 1, ...row }));

/** A log for tests, which name only the lists and columns that matter to them. */
export const testBackup = (lists: Partial<Record<BackupList, readonly Values[]>>): Backup =>
  Backup.fromJson(
    JSON.stringify({
      games: [],
      players: [],
      locations: [],
      plays: [],
      playersPlays: [],
      ...Object.fromEntries(Object.entries(lists).map(([name, rows]) => [name, withIds(rows)])),
    }),
  );
