import { groupBy } from '#/extensions/list';
import { GameState } from '#/models/game_state';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import { readTexts } from '#/models/stored_values';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { addOwnNotes } from '#/sync/collection_entries';

/**
 * All games by name, hidden ones included, after those with the same BGG id became one. One that the
 * user sees is kept rather than a hidden one. Ask it with the handle of a transaction.
 */
export async function getGamesRemovingDuplicates({
  gamesService,
  importService,
}: RepositoryService): Promise<Stored<GameRepository>[]> {
  const read = () => gamesService.getGames({ onlyVisible: false });
  const games = await read();
  const sameGames = groupBy(games.filter(GameState.hasBggId), ({ bggId }) => bggId);
  const duplicates = [...sameGames.values()].filter(({ length }) => length > 1);
  if (duplicates.length === 0) return games;
  for (const same of duplicates) {
    const [first, ...others] = same.toSorted((a, b) => b.visible - a.visible);
    if (!first) continue;
    await importService.updateGames([[first.id, others.reduce(withWordsOf, first)]]);
    for (const { id } of others) await gamesService.mergeGames(id, first.id);
  }
  return read();
}

/** What the user has said of both stays. */
const withWordsOf = <Game extends GameRepository>(kept: Game, other: GameRepository): Game => ({
  ...kept,
  notes: addOwnNotes(kept.notes ?? '', other.notes ?? ''),
  myRating: kept.myRating || other.myRating,
  tags: [...new Set([...readTexts(kept.tags), ...readTexts(other.tags)])].join(','),
});
