import { updateGames } from '#/commons/games';
import { updateColletions } from '#/commons/plays';
import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import type { Services } from '#/modules/services';
import type { StoredGame } from '#/modules/stored_game';

/** Puts a game that BGG does not know into the collection, and gives back the stored one. */
export async function createGame(services: Services, name: string): Promise<StoredGame> {
  const row = { ...GameRepository.empty(), name };
  const id = await services.repository.gamesService.addGame(row);
  await Promise.all([updateGames(services), updateColletions(services)]);
  return { ...GameState.fromRepository(row), id };
}
