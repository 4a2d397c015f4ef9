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
  const { gamesService } = services.repository;
  const searched = prepareToFind(name);
  const isMeant = (game: Readonly<{ name: string }>) => nameToSearch(game) === searched;
  const known = (await readCollection(services)).find(isMeant);
  if (known) return known;
  // Plays may still know one that was taken out of the collection.
  const hidden = (await gamesService.getGamesNoVisible()).find(
    row => isMeant(row) && !GameState.hasBggId(row),
  );
  if (hidden) {
    await gamesService.updateGameVisible(hidden.id, true);
    return { ...GameState.fromRepository(hidden), id: hidden.id };
  }
  const row = { ...GameRepository.empty(), name, yearPublished: null };
  const id = await gamesService.addGame(row);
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
