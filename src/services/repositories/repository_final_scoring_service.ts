import { FinalScoringCategoryRepository } from '#/models/repository/final_scoring_category_repository';
import { FinalScoringRepository } from '#/models/repository/final_scoring_repository';
import type { Stored } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/**
 * The score sheets: the lines ("categories") that a game's sheet has, and the points in them. A
 * `resultId` is that of a player's result in one play (`PlayersPlays.id`), so every play has a
 * sheet of its own.
 */
export class RepositoryFinalScoringService extends DatabaseService {
  readonly #categories = new Table(this, FinalScoringCategoryRepository);
  readonly #scorings = new Table(this, FinalScoringRepository);

  getFinalScoringCategoriesByGameId(
    gameId: number,
  ): Promise<Stored<FinalScoringCategoryRepository>[]> {
    return this.#categories.all('WHERE gameId = ? ORDER BY id', [gameId]);
  }

  addFinalScoringCategory(category: FinalScoringCategoryRepository): Promise<number> {
    return this.#categories.insert(category);
  }

  updateFinalScoringCategory(category: FinalScoringCategoryRepository): Promise<number> {
    return this.#categories.update(category);
  }

  deleteFinalScoringCategoryById(id: number): Promise<number> {
    return this.#categories.delete(id);
  }

  getFinalScoringsCategoriesByPlayerId(
    resultId: number,
    categoryIds: readonly number[],
  ): Promise<Stored<FinalScoringRepository>[]> {
    return this.#scorings.all(
      'WHERE playerId = ? AND categoryId IN (SELECT value FROM json_each(?)) ORDER BY id',
      [resultId, categoryIds],
    );
  }

  addFinalScoring(scoring: FinalScoringRepository): Promise<number> {
    return this.#scorings.insert(scoring);
  }

  /** Gives another result the same points, in place of its own; with `ifAny` only if there are some. */
  copyFinalScorings(resultId: number, otherId: number, { ifAny = false } = {}): Promise<void> {
    return this.transaction(async tx => {
      const scorings = await tx.#scorings.all('WHERE playerId = ?', [resultId]);
      if (ifAny && scorings.length === 0) return;
      await tx.#scorings.deleteAll('WHERE playerId = ?', [otherId]);
      await tx.#scorings.insertAll(scorings.map(scoring => ({ ...scoring, playerId: otherId })));
    });
  }

  updateFinalScoringsPoints(
    resultId: number,
    categoryId: number,
    points: number | null,
  ): Promise<number> {
    return this.#scorings.setAll({ points }, 'WHERE playerId = ? AND categoryId = ?', [
      resultId,
      categoryId,
    ]);
  }
}
