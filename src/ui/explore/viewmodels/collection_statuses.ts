import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import type { SearchGameType } from '#/models/enumerations';
import type { Pair } from '#/models/pair';
import { GameRepository } from '#/models/repository/game_repository';
import type { Services } from '#/modules/services';
import type { AppState } from '#/store/app_state';
import { ExploreBGGIdGamesInCollectionAction } from '#/store/explore';

const readCollectionStatuses = reading(['BoardGame'], async (services: Services) => {
  const read = async (): Promise<Pair<number, readonly SearchGameType[]>[]> => {
    const games = await services.repository.gamesService.getGames();
    return games.flatMap(game =>
      game.bggId ? { first: game.bggId, second: GameRepository.getSearchGameType(game) } : [],
    );
  };
  await reload(services, read, ExploreBGGIdGamesInCollectionAction);
});

/** Which of the games on BGG the user has, wants and so on. */
export const CollectionStatusesViewModel = {
  select: ({ explore }: AppState) => ({ bggIdGamesInCollection: explore.bggIdGamesInCollection }),
  reads: [readCollectionStatuses],
  operations: () => ({}),
};
