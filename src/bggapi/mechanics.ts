import type { BoardGame } from '#/models/bgg_board_game/board_game';
import type { BoardGamesForMechanic } from '#/models/bgg_board_game/board_games_for_mechanic';
import type { StoredGame } from '#/models/game_state';

/** Every mechanic that BGG names for the games, by name, with those of the user's games that have it. */
export function groupByMechanic(
  boardGames: readonly BoardGame[],
  games: readonly StoredGame[],
): readonly BoardGamesForMechanic[] {
  // Of two rows for one BGG game the first counts.
  const gameOf = new Map(games.toReversed().map(game => [game.bggId, game]));
  const groups = new Map<number, { name: string; games: StoredGame[] }>();
  for (const { id, mechanics } of boardGames) {
    const game = gameOf.get(id);
    for (const { objectId, name } of mechanics) {
      const group = groups.get(objectId) ?? { name, games: [] };
      groups.set(objectId, group);
      if (game) group.games.push(game);
    }
  }
  return [...groups.values()].sort((a, b) => (a.name < b.name ? -1 : Number(a.name > b.name)));
}
