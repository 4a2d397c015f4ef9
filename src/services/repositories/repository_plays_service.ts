import { getStringDB, wholeDays } from '#/extensions/date_time';
import { PlayersPlaysRepository } from '#/models/repository/players_plays_repository';
import { PlaysRepository } from '#/models/repository/plays_repository';
import type { New, Stored } from '#/models/repository/record';
import type { Bound } from '#/services/database/database_engine';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** As `PlayRangeState.getDays` gives it: null for the whole log. */
type Period = readonly [startDay: string | null, endDay: string | null];

const NEWEST_FIRST = 'ORDER BY playDate DESC, id DESC';

/**
 * The logged plays, and in rows of their own what each player did in them. A play and its players
 * are saved in one `transaction`, for neither makes sense without the other.
 */
export class RepositoryPlaysService extends DatabaseService {
  readonly #plays = new Table(this, PlaysRepository);
  readonly #results = new Table(this, PlayersPlaysRepository);

  // Plays.

  getAllPlays(): Promise<Stored<PlaysRepository>[]> {
    return this.#plays.all(NEWEST_FIRST);
  }

  getLastPlays({
    limit = null,
  }: {
    limit?: number | null;
  } = {}): Promise<Stored<PlaysRepository>[]> {
    return this.#plays.all(`${NEWEST_FIRST} LIMIT ?`, [limit ?? -1]);
  }

  /** The plays of one day. */
  getPlays(day: string): Promise<Stored<PlaysRepository>[]> {
    return this.getPlaysByInterval(day, day);
  }

  /** Both days count whole. */
  getPlaysByInterval(startDay: string, endDay: string): Promise<Stored<PlaysRepository>[]> {
    return this.#plays.all(
      `WHERE playDate BETWEEN ? AND ? ${NEWEST_FIRST}`,
      wholeDays(startDay, endDay),
    );
  }

  // For lists that are too long to be read at once there are the ids alone, newest first.

  getAllPlayIds(): Promise<number[]> {
    return this.#getIds('', []);
  }

  /** Both days count whole. */
  getPlayIdsByInterval(startDay: string, endDay: string): Promise<number[]> {
    return this.#getIds('WHERE playDate BETWEEN ? AND ?', wholeDays(startDay, endDay));
  }

  getPlayIdsByGames(gameIds: readonly number[]): Promise<number[]> {
    return this.#getIds('WHERE gameId IN (SELECT value FROM json_each(?))', [gameIds]);
  }

  /** Of the whole log, or of some days, which count whole. */
  getPlayIdsByPlayer(playerId: number, ...days: Period): Promise<number[]> {
    const isTheirs = 'id IN (SELECT playId FROM PlayersPlays WHERE playerId = ?)';
    return this.#getIdsInPeriod(isTheirs, playerId, days);
  }

  /** The same for a location. */
  getPlayIdsByLocation(locationId: number, ...days: Period): Promise<number[]> {
    return this.#getIdsInPeriod('locationId = ?', locationId, days);
  }

  getPlaysByIds(ids: readonly number[]): Promise<Stored<PlaysRepository>[]> {
    return this.#plays.all(`WHERE id IN (SELECT value FROM json_each(?)) ${NEWEST_FIRST}`, [ids]);
  }

  getPlaysByGame(gameId: number): Promise<Stored<PlaysRepository>[]> {
    return this.#plays.all(`WHERE gameId = ? ${NEWEST_FIRST}`, [gameId]);
  }

  /** More than one only in logs of older versions, which could import a play twice. */
  getPlaysByBggId(bggPlayId: number): Promise<Stored<PlaysRepository>[]> {
    return this.#plays.all('WHERE bggPlayId = ?', [bggPlayId]);
  }

  /** Those that BGG has, and of which an earlier version noted nothing. */
  getUnnotedPlays(): Promise<Stored<PlaysRepository>[]> {
    return this.#plays.all(
      "WHERE bggPlayId > 0 AND id NOT IN (SELECT entryId FROM BggChange WHERE kind = 'play')",
    );
  }

  getPlayById(id: number): Promise<Stored<PlaysRepository> | null> {
    return this.#plays.get(id);
  }

  addPlay(play: New<PlaysRepository>): Promise<number> {
    return this.#plays.insert(play);
  }

  updatePlayBggId(id: number, bggPlayId: number | null): Promise<number> {
    return this.#plays.set(id, { bggPlayId });
  }

  updatePlayDateTime(id: number, date: string): Promise<number> {
    return this.#plays.set(id, { playDate: getStringDB(date) });
  }

  updatePlayLocation(id: number, locationId: number | null): Promise<number> {
    return this.#plays.set(id, { locationId });
  }

  updatePlayNotes(id: number, notes: string | null): Promise<number> {
    return this.#plays.set(id, { notes });
  }

  updatePlayLength(id: number, minutes: number): Promise<number> {
    return this.#plays.set(id, { length: minutes });
  }

  updatePlayQuantity(id: number, quantity: number): Promise<number> {
    return this.#plays.set(id, { quantity });
  }

  updatePlayTags(id: number, tags: readonly string[]): Promise<number> {
    return this.#plays.set(id, { tags: [...new Set(tags)].join(',') });
  }

  updatePlayExpansionBggIds(id: number, expansionBggIds: string): Promise<number> {
    return this.#plays.set(id, { expansionBggIds });
  }

  updatePlayNoInStats(id: number, noInStats: boolean): Promise<number> {
    return this.#plays.set(id, { noInStats: Number(noInStats) });
  }

  updateListPlayNoInStats(ids: readonly number[], noInStats: boolean): Promise<number> {
    return this.#plays.setAll(
      { noInStats: Number(noInStats) },
      'WHERE id IN (SELECT value FROM json_each(?))',
      [ids],
    );
  }

  updatePlayOnline(id: number, online: boolean): Promise<number> {
    return this.#plays.set(id, { online: Number(online) });
  }

  deletePlayById(id: number): Promise<number> {
    return this.#plays.delete(id);
  }

  deletePlaysByIds(ids: readonly number[]): Promise<number> {
    return this.#plays.deleteAll('WHERE id IN (SELECT value FROM json_each(?))', [ids]);
  }

  // Players in plays.

  /** In seat order. */
  getPlayerByPlayId(playId: number): Promise<Stored<PlayersPlaysRepository>[]> {
    return this.#results.all('WHERE playId = ? ORDER BY seatOrder, id', [playId]);
  }

  /** The results of these plays, for each play in seat order. */
  getPlayersByPlayIds(playIds: readonly number[]): Promise<Stored<PlayersPlaysRepository>[]> {
    return this.#results.all(
      'WHERE playId IN (SELECT value FROM json_each(?)) ORDER BY seatOrder, id',
      [playIds],
    );
  }

  addPlayerPlay(result: New<PlayersPlaysRepository>): Promise<number> {
    return this.#results.insert(result);
  }

  updatePlayerPlay(result: PlayersPlaysRepository): Promise<number> {
    return this.#results.update(result);
  }

  /** The play, the player and the team stay. */
  async updatePlayerPlayData(result: PlayersPlaysRepository): Promise<number> {
    const { id, score, seatOrder, startPlayer, winner, color } = result;
    return id === null
      ? 0
      : this.#results.set(id, { score, seatOrder, startPlayer, winner, color });
  }

  updatePlayerPlayScoreAndWinner(
    id: number,
    score: number | null,
    winner: boolean | null,
  ): Promise<number> {
    return this.#results.set(id, { score, winner: winner === null ? null : Number(winner) });
  }

  deletePlayersPlaysById(id: number): Promise<number> {
    return this.#results.delete(id);
  }

  #getIdsInPeriod(condition: string, value: Bound, [startDay, endDay]: Period): Promise<number[]> {
    return startDay === null || endDay === null
      ? this.#getIds(`WHERE ${condition}`, [value])
      : this.#getIds(`WHERE ${condition} AND playDate BETWEEN ? AND ?`, [
          value,
          ...wholeDays(startDay, endDay),
        ]);
  }

  #getIds(condition: string, values: readonly Bound[]): Promise<number[]> {
    return this.database.all(
      `SELECT id FROM Plays ${condition} ${NEWEST_FIRST}`,
      values,
      ({ id }) => id as number,
    );
  }
}
