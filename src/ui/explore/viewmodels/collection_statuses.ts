import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import type { SearchGameType } from '#/models/enumerations';
import type { Pair } from '#/models/pair';
import { GameRepository } from '#/models/repository/game_repository';
import type { Services } from '#/modules/services';
import { ExploreBGGIdGamesInCollectionAction } from '#/store/explore';

/** Which of the games on BGG the user has, wants and so on. */
export const readCollectionStatuses = reading(['BoardGame'], async (services: Services) => {
  const read = async (): Promise<Pair<number, readonly SearchGameType[]>[]> => {
    const games = await services.repository.gamesService.getGames();
    return games.flatMap(game =>
      game.bggId ? { first: game.bggId, second: GameRepository.getSearchGameType(game) } : [],
    );
  };
  await reload(services, read, ExploreBGGIdGamesInCollectionAction);
});
