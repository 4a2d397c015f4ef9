/*
 * Reads and changes the league rows, each method passing a single call on to the table object.
 */
import { LeagueRepository } from '#/models/repository/league_repository';
import type { Changes, Stored } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** The leagues. `RepositoryMettingsService` links plays to them. */
export class RepositoryLeaguesService extends DatabaseService {
  readonly #leagues = new Table(this, LeagueRepository);

  getLeagues(): Promise<Stored<LeagueRepository>[]> {
    return this.#leagues.all('ORDER BY name');
  }

  /**
   * Gives null if no league has this id.
   */
  getLeagueById(id: number): Promise<Stored<LeagueRepository> | null> {
    return this.#leagues.get(id);
  }

  addLeague(league: LeagueRepository): Promise<number> {
    return this.#leagues.insert(league);
  }

  /** Columns that are not given stay as they are. */
  updateLeague({ id, ...changes }: Changes<LeagueRepository>): Promise<number> {
    // The id only picks the row; it was taken out of `changes` above, so it is not among the
    // columns to write.
    return this.#leagues.set(id, changes);
  }

  /** Its plays stay. */
  deleteLeagueById(id: number): Promise<number> {
    return this.#leagues.delete(id);
  }
}
