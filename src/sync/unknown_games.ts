import { getQuantityPlays } from '#/extensions/list';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { GameState } from '#/models/game_state';
import type { GameRepository } from '#/models/repository/game_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import type { UnknownGames } from '#/store/update_bgg';

/** Counts what BGG cannot have. */
export function countUnknown(
  games: readonly Stored<GameRepository>[],
  plays: readonly PlaysRepository[],
): UnknownGames {
  const unknown = games.filter(game => !GameState.hasBggId(game));
  const ids = new Set(unknown.map(({ id }) => id));
  return {
    games: unknown.filter(({ visible }) => visible).length,
    plays: getQuantityPlays(plays.filter(({ gameId }) => ids.has(gameId))),
  };
}

/** null when BGG knows all games. */
export function describeUnknown(
  texts: BoardGamesLocalizations,
  { games, plays }: UnknownGames,
): string | null {
  if (games === 0) return null;
  const text = plays > 0 ? 'games_unknown_to_bgg' : 'games_unknown_to_bgg_unplayed';
  return texts.replaceSomeText(text, { '%%GAMES%%': games, '%%PLAYS%%': plays });
}
