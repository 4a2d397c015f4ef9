/*
 * Reads and writes the user's challenges through a single table, one statement per method, with no
 * transaction and no rule of its own about their content.
 */
import { ChallengeRepository } from '#/models/repository/challenge_repository';
import type { Stored } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** The user's own challenges. */
export class RepositoryChallengesService extends DatabaseService {
  readonly #challenges = new Table(this, ChallengeRepository);

  getChallenges(): Promise<Stored<ChallengeRepository>[]> {
    return this.#challenges.all('ORDER BY id');
  }

  addChallenge(challenge: ChallengeRepository): Promise<number> {
    return this.#challenges.insert(challenge);
  }

  /**
   * Null if no challenge has this id.
   */
  getChallenge(id: number): Promise<Stored<ChallengeRepository> | null> {
    return this.#challenges.get(id);
  }

  /**
   * Only the columns in `changes` are written; the others keep their values, so a partial record
   * is enough.
   */
  updateChallenge(id: number, changes: Partial<ChallengeRepository>): Promise<number> {
    return this.#challenges.set(id, changes);
  }

  deleteChallengeById(id: number): Promise<number> {
    return this.#challenges.delete(id);
  }
}
