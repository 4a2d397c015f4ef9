import { nameToSearch, prepareToFind } from '#/extensions/find_by_name';
import type { EditCollection } from '#/models/edit_collection';
import { GameState, type StoredGame } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { BoardgameModule } from '#/modules/boardgame_module';
import { readCollection } from '#/modules/collection';
import type { Services } from '#/modules/services';

/**
 * Puts a game that BGG does not know into the collection, and gives back the stored one. A name that is
 * there already means the same game: two of them would share its plays.
 */
export async function createGame(services: Services, name: string): Promise<StoredGame> {
  const searched = prepareToFind(name);
  const known = (await readCollection(services)).find(game => nameToSearch(game) === searched);
  if (known) return known;
  const row = { ...GameRepository.empty(), name, yearPublished: null };
  const id = await services.repository.gamesService.addGame(row);
  return { ...GameState.fromRepository(row), id };
}

/** Puts a game that only plays knew of, or that was just found on BGG, into the collection. */
export async function addToCollection(
  services: Services,
  game: StoredGame,
  edit: EditCollection,
): Promise<void> {
  if (GameState.hasBggId(game)) {
    await BoardgameModule.save(services, game.bggId, edit);
  } else {
    await services.repository.transaction(async ({ gamesService }) => {
      await gamesService.updateGameVisible(game.id, true);
      await gamesService.updateGameCollection(game.id, edit);
    });
  }
}
