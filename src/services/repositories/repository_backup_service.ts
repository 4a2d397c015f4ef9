import { now } from '#/extensions/date_time';
import { BggChangeRepository } from '#/models/repository/bgg_change_repository';
import { BggNoteRepository } from '#/models/repository/bgg_note_repository';
import { ChallengeRepository } from '#/models/repository/challenge_repository';
import { GameRepository } from '#/models/repository/game_repository';
import { LocationRepository } from '#/models/repository/location_repository';
import { MettingsRepository } from '#/models/repository/mettings_repository';
import { ObjectRepository } from '#/models/repository/object_repository';
import { PlayerRepository } from '#/models/repository/player_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import {
  type Backup,
  type BackupList,
  type BackupRecord,
  backupLists,
} from '#/services/backup/backup';
import type { Database } from '#/services/database/database';
import { correctRows } from '#/services/database/database_migrations';
import { insertStatement, Table } from '#/services/database/database_table';
import { deleteStrays, forgetAllPictures, replaceReferences } from '#/services/database/references';
import { DatabaseService } from '#/services/repositories/database_service';

/**
 * Ids only grow. A file that was made by hand can have one near the highest that a backup may hold,
 * and with the next row no backup of this log could be read any more.
 */
const HIGHEST_KEPT_ID = 100_000_000;

/** Few enough for a progress bar to move, many enough to be quick. */
const ROWS_AT_ONCE = 100;

const lists = Object.entries(backupLists) as [BackupList, BackupRecord & { table: string }][];

/** As people who open the file look for them; the other lists are in the order of their ids. */
const orders: Partial<Record<BackupList, string>> = {
  games: 'name',
  players: 'name',
  locations: 'name',
  plays: 'playDate DESC',
  lents: 'date',
  mettings: 'name',
  leagues: 'name',
  campaigns: 'name',
};

/** Reads, replaces or empties the log as a whole. */
export class RepositoryBackupService extends DatabaseService {
  readonly #games = new Table(this, GameRepository);
  readonly #players = new Table(this, PlayerRepository);
  readonly #locations = new Table(this, LocationRepository);
  readonly #plays = new Table(this, PlaysRepository);
  readonly #mettings = new Table(this, MettingsRepository);
  readonly #objects = new Table(this, ObjectRepository);
  readonly #challenges = new Table(this, ChallengeRepository);

  /** All rows as they were at one moment, so that none refers to a row that is missing. */
  getBackup(): Promise<Backup> {
    return this.database.transaction(async inner => {
      const rows: Partial<Record<BackupList, unknown[]>> = {};
      for (const [name, { table, fromMap }] of lists) {
        const condition = name === 'objects' ? 'WHERE favorite = 1' : '';
        rows[name] = await inner.all(
          `SELECT * FROM ${table} ${condition} ORDER BY ${orders[name] ?? 'id'}, id`,
          [],
          fromMap,
        );
      }
      return rows as Backup;
    });
  }

  /**
   * Puts the rows of a backup in the place of the whole log, and new ones get the ids that follow.
   * When anything fails, the log is what it was before. `onProgress` hears how many rows of a list
   * are in, every now and then.
   */
  restoreBackup(
    backup: Backup,
    onProgress: (list: BackupList, done: number) => void = () => {},
  ): Promise<void> {
    const rows = { ...backup, leagues: dated(backup.leagues), campaigns: dated(backup.campaigns) };
    return this.database.transaction(async inner => {
      await forgetAllPictures(inner);
      await forgetBegun(inner);
      const renumbered: [table: string, newIds: ReadonlyMap<number, number>][] = [];
      for (const [name, { table, toMap }] of lists) {
        const newIds = numberAnew(rows[name]);
        if (newIds.size > 0) renumbered.push([table, newIds]);
        await inner.run(`DELETE FROM ${table}`);
        if (name === 'bggChanges') {
          // An answer that is still on its way is for a change of the old log: no other gets its id.
          await new Table({ database: inner }, BggChangeRepository).insertAll(rows.bggChanges);
          continue;
        }
        await inner.run('DELETE FROM sqlite_sequence WHERE name = ?', [table]);
        for (let start = 0; start < rows[name].length; start += ROWS_AT_ONCE) {
          const next = rows[name].slice(start, start + ROWS_AT_ONCE);
          await inner.runAll(
            next.map(row => {
              const id = newIds.get(row.id) ?? row.id;
              return insertStatement(table, { ...toMap(row as never), id });
            }),
          );
          onProgress(name, start + next.length);
        }
      }
      for (const [table, newIds] of renumbered) await replaceReferences(inner, table, newIds);
      await correctRows(inner);
      // BGG may still have to hear of a play that is gone: the next play with its id would be taken for it.
      // And a table that has never had a row has no line there that could be updated.
      await inner.run("DELETE FROM sqlite_sequence WHERE name = 'Plays'");
      await inner.run(
        `INSERT INTO sqlite_sequence (name, seq) SELECT 'Plays', ifnull(max(id), 0) FROM
           (SELECT id FROM Plays UNION ALL
            SELECT entryId FROM BggChange WHERE kind = 'play' AND entryId <= ?)`,
        [HIGHEST_KEPT_ID],
      );
    });
  }

  /**
   * Leaves out what names rows that are not there. Files of older versions hold photos, values and
   * points of deleted plays, which the next play with that id would get.
   */
  deleteStrays(): Promise<void> {
    return this.database.transaction(deleteStrays);
  }

  /** Leagues and custom fields stay. */
  deleteAll(): Promise<void> {
    return this.transaction(async tx => {
      await tx.#games.deleteAll();
      await tx.#players.deleteAll();
      await tx.#locations.deleteAll();
      await tx.#mettings.deleteAll();
      await tx.#challenges.deleteAll();
      await tx.#objects.deleteAll();
      await tx.deleteStrays();
      await forgetBegun(tx.database);
      await tx.database.run(`DELETE FROM ${BggChangeRepository.table}`);
      await tx.database.run(`DELETE FROM ${BggNoteRepository.table}`);
    });
  }

  deleteAllPlays(): Promise<number> {
    return this.#plays.deleteAll();
  }
}

/** What was begun names plays, games and players by ids, which may be those of others in the next log. */
const forgetBegun = (database: Database): Promise<unknown> =>
  database.run("DELETE FROM Pending WHERE task LIKE 'begun%' OR task = 'waitingPlay'");

/** Rows whose ids are too high get those that follow the others. */
function numberAnew(rows: readonly Readonly<{ id: number }>[]): ReadonlyMap<number, number> {
  const ids = rows.map(({ id }) => id).sort((a, b) => a - b);
  const firstHigh = ids.findIndex(id => id > HIGHEST_KEPT_ID);
  if (firstHigh < 0) return new Map();
  const last = Math.max(0, ids[firstHigh - 1] ?? 0);
  return new Map(ids.slice(firstHigh).map((id, index) => [id, last + index + 1]));
}

/** Old backups do not say when a league or campaign began; the tables insist on it. */
const dated = <Row extends Readonly<{ createdDate: string | null }>>(rows: readonly Row[]) =>
  rows.map(row => ({ ...row, createdDate: row.createdDate ?? now() }));
