import { wholeDays } from '#/extensions/date_time';
import { integer, queryRecord, type RowOf } from '#/models/repository/record';
import { DatabaseService } from '#/services/repositories/database_service';

const periodCounts = queryRecord({
  countPlays: integer,
  countPlayers: integer,
  countGames: integer,
  countLocations: integer,
});

/** What a period of the log adds up to. */
export class RepositoryPeriodsService extends DatabaseService {
  /**
   * What was logged from one day to another, both whole, or ever: entries, and different people, games
   * and places. The favourites are the games that were played most, at most `limit` of them.
   */
  async getPeriod([first, last]: readonly [string, string] | readonly [null, null], limit: number) {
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
    const favourites = await this.database.all(
      `SELECT gameId, count(*) AS count ${played}
       GROUP BY gameId ORDER BY count DESC, gameId LIMIT ?`,
      [...bounds, limit],
    );
    return {
      ...(counts as RowOf<typeof periodCounts>),
      favourites: new Map(
        favourites.map(({ gameId, count }) => [gameId as number, count as number]),
      ),
    };
  }
}
