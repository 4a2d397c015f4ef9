import { LentRepository } from '#/models/repository/lent_repository';
import type { Stored } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/** The games that somebody else has at the moment. */
export class RepositoryLentsService extends DatabaseService {
  readonly #lents = new Table(this, LentRepository);

  /** Games that have been lent for longest come first. */
  getLents(): Promise<Stored<LentRepository>[]> {
    return this.#lents.all('ORDER BY date');
  }

  addLent(lent: LentRepository): Promise<number> {
    return this.#lents.insert(lent);
  }

  deleteLentById(id: number): Promise<number> {
    return this.#lents.delete(id);
  }

  deleteLentByGameId(gameId: number): Promise<number> {
    return this.#lents.deleteAll('WHERE gameId = ?', [gameId]);
  }
}
