import { getQuantityPlays } from '#/extensions/list';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { GameState } from '#/models/game_state';
import type { GameRepository } from '#/models/repository/game_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import type { UnknownGames } from '#/store/update_bgg';

/** Counts what cannot get to BGG, as nobody has linked the games yet. */
export function countUnknown(
  games: readonly Stored<GameRepository>[],
  plays: readonly PlaysRepository[],
): UnknownGames {
  const unknown = games.filter(game => !GameState.hasBggId(game));
  const ids = new Set(unknown.map(({ id }) => id));
  const left = plays.filter(({ gameId }) => ids.has(gameId));
  const played = new Set(left.map(({ gameId }) => gameId));
  return {
    games: unknown.filter(({ id, visible }) => visible || played.has(id)).length,
    plays: getQuantityPlays(left),
  };
}

/** null when all games are linked to BGG. */
export function describeUnknown(
  texts: BoardGamesLocalizations,
  { games, plays }: UnknownGames,
): string | null {
  if (games === 0) return null;
  const text = plays > 0 ? 'games_unknown_to_bgg' : 'games_unknown_to_bgg_unplayed';
  return texts.replaceSomeText(text, { '%%GAMES%%': games, '%%PLAYS%%': plays });
}
