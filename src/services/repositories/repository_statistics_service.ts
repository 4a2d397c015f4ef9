import { getDateStringDB, getStringDB, lastly, time000, wholeDays } from '#/extensions/date_time';
import {
  PlayDateRepository,
  PlayerTotalsRepository,
} from '#/models/repository/game_totals_repository';
import { InfoGenericRepository } from '#/models/repository/info_generic_repository';
import { InfoPlaysPlayerRepository } from '#/models/repository/info_plays_player_repository';
import type { RowOf, Values } from '#/models/repository/record';
import { countPlays, countWins } from '#/services/repositories/count_plays';
import { DatabaseService } from '#/services/repositories/database_service';

/** Without a start it reaches over the whole log, without an end only from the start on. */
type Period = Readonly<{ start?: string | null; end?: string | null }>;
type Bounds = readonly [first: string, last: string];

const PLAYS = `Plays.id, gameId, bggId, locationId, playDate, length, quantity, noInStats`;

/** Beside each play and each result stands who else was at the table. */
export class RepositoryStatisticsService extends DatabaseService {
  /** One row a play. Bounds at midnight are whole days, others are moments. */
  getInfoGenericRepository({
    locationId = null,
    ...period
  }: Period & { locationId?: number | null } = {}): Promise<InfoGenericRepository[]> {
    return this.#getPlays(period, { locationId, playerIds: [] });
  }

  /** The plays in which all of these players took part. */
  getInfoGenericRepositoryByPlayers(
    playerIds: readonly number[],
    period: Period = {},
  ): Promise<InfoGenericRepository[]> {
    return this.#getPlays(period, { locationId: null, playerIds });
  }

  /**
   * One row a play. The anonymous player may have several seats there, of which the best result counts. The
   * days of the period count whole.
   */
  async getInfoPlaysPlayer(
    playerId: number,
    period: Period = {},
  ): Promise<InfoPlaysPlayerRepository[]> {
    const [automas, results] = await Promise.all([
      this.#getAutomas(),
      this.database.all(
        // The order of the grouping is that of the index of dates, which makes short periods quick.
        `SELECT ${PLAYS}, ?1 AS playerId, max(winner) FILTER (WHERE playerId = ?1) AS winner,
           max(score) FILTER (WHERE playerId = ?1) AS score, json_group_array(playerId) AS playerIds
         FROM Plays
         JOIN BoardGame ON BoardGame.id = gameId
         JOIN PlayersPlays ON playId = Plays.id
         WHERE playDate BETWEEN ?2 AND ?3
           AND EXISTS (SELECT 1 FROM PlayersPlays WHERE playId = Plays.id AND playerId = ?1)
         GROUP BY playDate, Plays.id`,
        [playerId, ...daysOf(period)],
        row =>
          Object.assign(InfoPlaysPlayerRepository.fromMap(row), { playerIds: readPlayers(row) }),
      ),
    ]);
    // An automa is at the table, but it is no player.
    return results.map(result =>
      Object.assign(result, {
        countPlayers: result.playerIds.filter(id => !automas.has(id)).length,
      }),
    );
  }

  /** When a game was played. */
  getPlayDates(gameId: number): Promise<RowOf<typeof PlayDateRepository>[]> {
    return this.database.all(
      'SELECT playDate, ifnull(quantity, 1) AS quantity FROM Plays WHERE gameId = ?',
      [gameId],
      PlayDateRepository.fromMap,
    );
  }

  /** Everybody's results in a game, added up where they stand: there may be thousands. */
  getPlayerTotals(gameId: number): Promise<PlayerTotalsRepository[]> {
    return this.database.all(
      `SELECT playerId, ${countPlays} AS playsCount, ${countWins} AS playsWin, max(score) AS bestScore,
         min(score) FILTER (WHERE winner = 1 AND score <> 0) AS victoryWithWorseScore,
         max(score) FILTER (WHERE winner IS NOT 1 AND score <> 0) AS defeatWithBestScore,
         min(score) FILTER (WHERE winner IS NOT 1 AND score <> 0) AS defeatWithWorseScore
       FROM (
         SELECT playerId, quantity, max(winner) AS winner, max(score) AS score
         FROM Plays JOIN PlayersPlays ON playId = Plays.id
         WHERE gameId = ?
         GROUP BY Plays.id, playerId
       )
       GROUP BY playerId`,
      [gameId],
      PlayerTotalsRepository.fromMap,
    );
  }

  #getPlays(
    period: Period,
    { locationId, playerIds }: { locationId: number | null; playerIds: readonly number[] },
  ): Promise<InfoGenericRepository[]> {
    return this.database.all(
      `SELECT ${PLAYS}, bggPlayId, online, max(winner = 1) AS hasWinner,
         json_group_array(playerId) FILTER (WHERE playerId IS NOT NULL) AS playerIds
       FROM Plays
       JOIN BoardGame ON BoardGame.id = gameId
       LEFT JOIN PlayersPlays ON playId = Plays.id
       WHERE playDate BETWEEN ? AND ? AND (? IS NULL OR locationId = ?)
       GROUP BY playDate, Plays.id
       HAVING count(DISTINCT playerId)
         FILTER (WHERE playerId IN (SELECT value FROM json_each(?))) = ?`,
      [...momentsOf(period), locationId, locationId, playerIds, new Set(playerIds).size],
      row => {
        const players = readPlayers(row);
        return Object.assign(InfoGenericRepository.fromMap(row), {
          playerIds: players,
          countPlayers: players.length || null,
        });
      },
    );
  }

  async #getAutomas(): Promise<ReadonlySet<number>> {
    const ids = await this.database.all(
      'SELECT id FROM Player WHERE isAutoma = 1',
      [],
      ({ id }) => id as number,
    );
    return new Set(ids);
  }
}

const readPlayers = (row: Values): number[] => JSON.parse(row.playerIds as string);

const ALWAYS: Bounds = ['', '~'];

const daysOf = ({ start = null, end = null }: Period): Bounds => {
  if (start === null) return ALWAYS;
  return end === null ? [getDateStringDB(start), ALWAYS[1]] : wholeDays(start, end);
};

/** A day that was chosen is stored as its midnight, while a period that ends now ends at a moment. */
const momentsOf = ({ start = null, end = null }: Period): Bounds => {
  if (start === null) return ALWAYS;
  const isDay = (date: string) => getStringDB(date) === time000(date);
  return [
    isDay(start) ? getDateStringDB(start) : start,
    end === null ? ALWAYS[1] : isDay(end) ? lastly(end) : end,
  ];
};
