import { wholeDays } from '#/extensions/date_time';
import { collectionStatuses, typeOfStatus } from '#/models/edit_collection';
import type { Days } from '#/models/play_range_state';
import { integer, queryRecord, type RowOf, text } from '#/models/repository/record';
import type { Bound } from '#/services/database/database_engine';
import { DatabaseService } from '#/services/repositories/database_service';
import { type CollectionCounts, searchGameTypes } from '#/store/search_game_types';

const gamePlays = queryRecord({
  gameId: integer,
  countPlays: integer,
  lastPlay: text,
});
type GamePlays = RowOf<typeof gamePlays>;

const periodCounts = queryRecord({
  countPlays: integer,
  countPlayers: integer,
  countGames: integer,
  countLocations: integer,
});

/**
 * How often everybody, every game and every place was there: the numbers beside whole lists, each
 * list in one question. What never occurs in a play is not in the answer.
 */
export class RepositoryCountsService extends DatabaseService {
  /** The entries in which each player took part, also those that do not count in statistics. */
  getEntriesByPlayer(): Promise<Map<number, number>> {
    return this.#countBy(
      `SELECT playerId AS id, count(DISTINCT playId) AS count FROM PlayersPlays GROUP BY playerId`,
    );
  }

  getPlaysByLocation(): Promise<Map<number, number>> {
    return this.#countBy(
      `SELECT locationId AS id, sum(ifnull(quantity, 1)) AS count FROM Plays
       WHERE locationId IS NOT NULL GROUP BY locationId`,
    );
  }

  /** How often each league has played each game. */
  async getEntriesByLeague(): Promise<Map<number, Record<number, number>>> {
    const rows = await this.database.all(
      `SELECT leagueId, gameId, count(*) AS count FROM Plays
       WHERE leagueId IS NOT NULL GROUP BY leagueId, gameId`,
    );
    const leagues = new Map<number, Record<number, number>>();
    for (const { leagueId, gameId, count } of rows) {
      const played = leagues.get(leagueId as number) ?? {};
      played[gameId as number] = count as number;
      leagues.set(leagueId as number, played);
    }
    return leagues;
  }

  async getPlaysByGame(): Promise<Map<number, GamePlays>> {
    const rows = await this.database.all(
      `SELECT gameId, sum(ifnull(quantity, 1)) AS countPlays, max(playDate) AS lastPlay
       FROM Plays GROUP BY gameId`,
      [],
      gamePlays.fromMap,
    );
    return new Map(rows.map(row => [row.gameId, row]));
  }

  /** How often a player has played each game. */
  getPlaysByGameOfPlayer(playerId: number): Promise<Map<number, number>> {
    return this.#countBy(
      `SELECT gameId AS id, sum(ifnull(quantity, 1)) AS count
       FROM PlayersPlays JOIN Plays ON Plays.id = playId
       WHERE playerId = ? GROUP BY gameId`,
      [playerId],
    );
  }

  /** The games of the collection, all of them and by status. */
  async getCollection({ withExpansions }: { withExpansions: boolean }): Promise<CollectionCounts> {
    const counts = collectionStatuses.map(
      status =>
        `count(*) FILTER (WHERE ${status} = 1) AS ${searchGameTypes[typeOfStatus(status)].count}`,
    );
    const [row] = await this.database.all(
      `SELECT count(*) AS countGames, ${counts}
       FROM BoardGame WHERE visible = 1 AND (? OR ifnull(expansion, 0) <> 1)`,
      [withExpansions],
      row => row as CollectionCounts,
    );
    return row as CollectionCounts;
  }

  /** Without those that are kept out of statistics. */
  async getPlays(): Promise<number> {
    const count = await this.database.number(
      'SELECT sum(ifnull(quantity, 1)) FROM Plays WHERE ifnull(noInStats, 0) = 0',
    );
    return count ?? 0;
  }

  /**
   * What was logged from one day to another, both whole, or ever: entries, and different people, games
   * and places. The favourites are the games that were played most, at most `limit` of them.
   */
  async getPeriod([first, last]: Days | readonly [null, null], limit: number) {
    const played = `FROM Plays JOIN BoardGame ON BoardGame.id = gameId WHERE playDate BETWEEN ? AND ?`;
    const bounds = first === null ? ['', '~'] : wholeDays(first, last);
    const [counts] = await this.database.all(
      // The "+" makes SQLite look at the results of these plays alone, and not at each player's for each play.
      `SELECT count(*) AS countPlays, count(DISTINCT gameId) AS countGames,
         count(DISTINCT locationId) AS countLocations,
         (SELECT count(DISTINCT playerId) FROM PlayersPlays
          WHERE playId IN (SELECT Plays.id ${played})
            AND +playerId IN (SELECT id FROM Player WHERE isAnonymous = 0 AND isAutoma = 0)
         ) AS countPlayers
       ${played}`,
      [...bounds, ...bounds],
      periodCounts.fromMap,
    );
    const favourites = await this.#countBy(
      `SELECT gameId AS id, sum(ifnull(quantity, 1)) AS count ${played}
       GROUP BY gameId ORDER BY count DESC, gameId LIMIT ?`,
      [...bounds, limit],
    );
    return { ...(counts as RowOf<typeof periodCounts>), favourites };
  }

  async #countBy(sql: string, values: readonly Bound[] = []): Promise<Map<number, number>> {
    const rows = await this.database.all(sql, values);
    return new Map(rows.map(({ id, count }) => [id as number, count as number]));
  }
}
