import { wholeDays } from '#/extensions/date_time';
import { collectionStatuses, typeOfStatus } from '#/models/edit_collection';
import type { SearchGameType } from '#/models/enumerations';
import type { Days } from '#/models/play_range_state';
import {
  integer,
  playDate,
  queryRecord,
  type RowOf,
  withDefault,
} from '#/models/repository/record';
import type { Bound } from '#/services/database/database_engine';
import { countPlays } from '#/services/repositories/count_plays';
import { DatabaseService } from '#/services/repositories/database_service';

const gamePlays = queryRecord({
  gameId: integer,
  countPlays: integer,
  lastPlay: playDate,
});
type GamePlays = RowOf<typeof gamePlays>;

const playerPlays = queryRecord({
  countPlays: integer,
  countWins: integer,
  leftOut: integer,
});
type PlayerPlays = RowOf<typeof playerPlays>;

/** What else than its game a play can name. */
export type LinkToPlays = 'playerId' | 'locationId' | 'mettingId' | 'leagueId' | 'campaignId';

const playNaming = queryRecord({ id: integer, quantity: withDefault(integer, 1) });

type GamesByStatus = Readonly<Record<SearchGameType, number>>;

const periodCounts = queryRecord({
  countPlays: integer,
  countPlayers: integer,
  countGames: integer,
  countLocations: integer,
});

/** Each play once, though BGG lets somebody sit at a table twice. It is won if one of the seats has won. */
const playsOfPlayer = `(
  SELECT playId, max(winner) AS winner FROM PlayersPlays WHERE playerId = ? GROUP BY playId
) JOIN Plays ON Plays.id = playId`;

/**
 * Numbers of plays for whole lists of players, games and locations, each list with one query. Items without
 * plays are not in the result. Where nothing else is said, plays that are kept out of the statistics count as
 * well.
 */
export class RepositoryCountsService extends DatabaseService {
  async getPlays(): Promise<number> {
    return (await this.database.number(`SELECT ${countPlays} FROM Plays`)) as number;
  }

  getPlaysByPlayer(): Promise<Map<number, number>> {
    return this.#countBy(
      `SELECT playerId AS id, ${countPlays} AS count
       FROM (SELECT DISTINCT playId, playerId FROM PlayersPlays) JOIN Plays ON Plays.id = playId
       GROUP BY playerId`,
    );
  }

  /** The plays that the player's statistics count, and how many they leave out. */
  async getPlaysOfPlayer(playerId: number): Promise<PlayerPlays> {
    const [row] = await this.database.all(
      `SELECT ${countPlays} FILTER (WHERE noInStats IS NOT 1) AS countPlays,
         ${countPlays} FILTER (WHERE noInStats IS NOT 1 AND winner = 1) AS countWins,
         ${countPlays} FILTER (WHERE noInStats = 1) AS leftOut
       FROM ${playsOfPlayer}`,
      [playerId],
      playerPlays.fromMap,
    );
    return row as PlayerPlays;
  }

  getPlaysByLocation(): Promise<Map<number, number>> {
    return this.#countBy(
      `SELECT locationId AS id, ${countPlays} AS count FROM Plays
       WHERE locationId IS NOT NULL GROUP BY locationId`,
    );
  }

  /** The day of each player's or location's first play. */
  async getFirstDays(link: 'playerId' | 'locationId'): Promise<Map<number, string>> {
    const rows = await this.database.all(
      `SELECT ${link} AS id, substr(min(playDate), 1, 10) AS day
       FROM Plays ${link === 'playerId' ? 'JOIN PlayersPlays ON playId = Plays.id' : ''}
       WHERE ${link} IS NOT NULL GROUP BY ${link}`,
    );
    return new Map(rows.map(({ id, day }) => [id as number, String(day)]));
  }

  /** The plays that name an item. */
  getPlaysNaming(link: LinkToPlays, id: number): Promise<RowOf<typeof playNaming>[]> {
    const names =
      link === 'playerId'
        ? 'id IN (SELECT playId FROM PlayersPlays WHERE playerId = ?)'
        : `${link} = ?`;
    return this.database.all(
      `SELECT id, quantity FROM Plays WHERE ${names}`,
      [id],
      playNaming.fromMap,
    );
  }

  /** How often each league has played each game. */
  async getPlaysByLeague(): Promise<Map<number, Record<number, number>>> {
    const rows = await this.database.all(
      `SELECT leagueId, gameId, ${countPlays} AS count FROM Plays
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
      `SELECT gameId, ${countPlays} AS countPlays, max(playDate) AS lastPlay
       FROM Plays GROUP BY gameId`,
      [],
      gamePlays.fromMap,
    );
    return new Map(rows.map(row => [row.gameId, row]));
  }

  /** How often a player has played each game. */
  getPlaysByGameOfPlayer(playerId: number): Promise<Map<number, number>> {
    return this.#countBy(
      `SELECT gameId AS id, ${countPlays} AS count FROM ${playsOfPlayer} GROUP BY gameId`,
      [playerId],
    );
  }

  /** The games of the collection, all of them and by status. */
  async getCollection({ withExpansions }: { withExpansions: boolean }): Promise<GamesByStatus> {
    const counts = collectionStatuses.map(
      status => `count(*) FILTER (WHERE ${status} = 1) AS ${typeOfStatus(status)}`,
    );
    const [row] = await this.database.all(
      `SELECT count(*) AS "ALL", ${counts}
       FROM BoardGame WHERE visible = 1 AND (? OR ifnull(expansion, 0) <> 1)`,
      [withExpansions],
    );
    return row as GamesByStatus;
  }

  /**
   * Totals of a period, both days included, or of the whole log: plays, and different players, games and
   * locations. `limit` is the greatest number of most-played games.
   */
  async getPeriod([first, last]: Days | readonly [null, null], limit: number) {
    const played = `FROM Plays JOIN BoardGame ON BoardGame.id = gameId WHERE playDate BETWEEN ? AND ?`;
    const bounds = first === null ? ['', '~'] : wholeDays(first, last);
    const [counts] = await this.database.all(
      // The "+" makes SQLite look at the results of these plays alone, and not at each player's for each play.
      `SELECT ${countPlays} AS countPlays, count(DISTINCT gameId) AS countGames,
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
      `SELECT gameId AS id, ${countPlays} AS count ${played}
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
