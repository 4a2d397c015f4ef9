import { countPlays } from '#/services/repositories/count_plays';
import { DatabaseService } from '#/services/repositories/database_service';
import { storageErrorText } from '#/services/storage_error';

/** SQL conditions for plays that are odd, or at least worth a look. */
const oddities = {
  /** Logged once for several plays. */
  repeated: 'quantity > 1',
  withoutPlayers: 'players = 0',
  notOnBgg: 'ifnull(bggPlayId, 0) = 0',
  online: 'online = 1',
  noInStats: 'noInStats = 1',
  /** Nobody won, and it counts in statistics all the same. */
  withoutWinner: 'winners = 0 AND ifnull(noInStats, 0) = 0',
} as const;

export type Oddity = keyof typeof oddities;

type FoundPlays = Readonly<{ ids: readonly number[]; countPlays: number }>;

/** As one text: a log may have thousands that are odd in several ways. */
const findPlays = (condition: string) =>
  `json_object('ids', json_group_array(id) FILTER (WHERE ${condition}),
     'countPlays', ${countPlays} FILTER (WHERE ${condition}))`;

/** Finds what a log has collected over the years that its user may want to tidy up. */
export class RepositoryMaintenanceService extends DatabaseService {
  /** Whether the file itself is damaged. Then not even another log could be written to it. */
  async isDamaged(): Promise<boolean> {
    try {
      const [found] = await this.database.all('PRAGMA quick_check(1)');
      return found?.quick_check !== 'ok';
    } catch (error) {
      if (storageErrorText(error) === 'storage_damaged') return true;
      throw error;
    }
  }

  /**
   * Brings all changes from SQLite's log of them into the database itself. If the disk damages that log, what
   * stands only there is missing at the next start, and SQLite does not say so.
   */
  async secureChanges(): Promise<void> {
    await this.database.all('PRAGMA wal_checkpoint');
  }

  /** The plays with each oddity, the newest first. */
  async getOddPlays(): Promise<Readonly<Record<Oddity, FoundPlays>>> {
    const columns = Object.entries(oddities).map(
      ([name, condition]) => `${findPlays(condition)} AS ${name}`,
    );
    const [row = {}] = await this.database.all(
      `SELECT ${columns} FROM (
         SELECT Plays.id, ifnull(quantity, 1) AS quantity, bggPlayId, bggId, online, noInStats,
           count(result.id) AS players, total(result.winner) AS winners
         FROM Plays JOIN BoardGame ON BoardGame.id = gameId
         LEFT JOIN PlayersPlays AS result ON playId = Plays.id
         GROUP BY playDate, Plays.id
         ORDER BY playDate DESC, Plays.id DESC)`,
    );
    const found = Object.fromEntries(
      Object.keys(oddities).map(name => [name, JSON.parse(row[name] as string)]),
    ) as Record<Oddity, FoundPlays>;
    // It is the entry that stands for several plays, not each of them.
    const { ids } = found.repeated;
    return { ...found, repeated: { ids, countPlays: ids.length } };
  }

  /** Nothing shows them any more. */
  async getPlaysWithoutGame(): Promise<FoundPlays> {
    const [row] = await this.database.all(
      `SELECT ${findPlays('true')} AS found FROM Plays
       WHERE gameId NOT IN (SELECT id FROM BoardGame)`,
    );
    return JSON.parse(row?.found as string);
  }
}
