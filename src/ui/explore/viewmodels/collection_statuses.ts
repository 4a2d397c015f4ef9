/*
 * Reads the games of the log, pairs their BGG ids with their statuses and keeps the pairs in the
 * store for select.
 */
import { reading } from '#/lists/reading';
import { GameRepository } from '#/models/repository/game_repository';
import type { Services } from '#/modules/services';
import type { AppState } from '#/store/app_state';
import { ExploreBGGIdGamesInCollectionAction } from '#/store/explore';

const readCollectionStatuses = reading(['BoardGame'], async ({ repository }: Services, show) => {
  const games = await repository.gamesService.getGames();
  // The empty array drops a game without a BGG id. One that is owned and wished for gives ['OWN',
  // 'WISHLIST'] as `second`.
  const statuses = games.flatMap(game =>
    game.bggId ? { first: game.bggId, second: GameRepository.getSearchGameType(game) } : [],
  );
  show(ExploreBGGIdGamesInCollectionAction(statuses));
});

/** Which of the games on BGG the user has, wants and so on. */
export const CollectionStatusesViewModel = {
  select: ({ explore }: AppState) => ({ bggIdGamesInCollection: explore.bggIdGamesInCollection }),
  reads: [readCollectionStatuses],
  operations: () => ({}),
};
