import { nameToSearch, prepareToFind } from '#/extensions/find_by_name';
import { type EditCollection, noStatus } from '#/models/edit_collection';
import { GameState, type StoredGame } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { BoardgameModule } from '#/modules/boardgame_module';
import { readCollection } from '#/modules/collection';
import type { Services } from '#/modules/services';

/**
 * Puts a game into the collection of which only the name is known, and gives back the stored one. A name
 * that is there already means the same game: two of them would share its plays.
 */
export async function createGame(services: Services, name: string): Promise<StoredGame> {
  const { gamesService } = services.repository;
  const searched = prepareToFind(name);
  const isMeant = (game: Readonly<{ name: string }>) => nameToSearch(game) === searched;
  const known = (await readCollection(services)).find(isMeant);
  if (known) return known;
  // Plays may know one that is not in the collection.
  const [hidden, ...others] = (await gamesService.getGamesNoVisible())
    .filter(isMeant)
    .sort((a, b) => (a.bggId ?? 0) - (b.bggId ?? 0));
  if (hidden && (others.length === 0 || !GameState.hasBggId(hidden))) {
    const game = GameState.fromRepository(hidden);
    await addToCollection(services, game, noStatus);
    return { ...game, ...noStatus, visible: true };
  }
  const row = { ...GameRepository.empty(), name };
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
