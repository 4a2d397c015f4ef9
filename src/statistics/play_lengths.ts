import { getQuantityPlays, groupBy, sum } from '#/extensions/list';
import type { GameState } from '#/models/game_state';
import type { InfoGameLength } from '#/models/info_game';

type PlayLength = Readonly<{
  /** Minutes; 0 or null when the user did not note it. */
  length: number | null;
  quantity: number;
}>;

/** The minutes spent on a game; plays without a noted length count with the game's usual one. */
export const getLegth = (
  plays: readonly PlayLength[],
  game: Pick<GameState, 'minPlayTime' | 'maxPlayTime'>,
): number =>
  sum(
    plays.map(
      ({ length, quantity }) => (length || game.minPlayTime || game.maxPlayTime || 0) * quantity,
    ),
  );

/** How long plays took by number of players, from noted lengths only. */
export function getInfoGameLength(
  plays: readonly (PlayLength & Readonly<{ countPlayers: number }>)[],
): InfoGameLength[] {
  const byPlayers = groupBy(
    plays.filter(({ length, countPlayers }) => length && countPlayers),
    ({ countPlayers }) => countPlayers,
  );
  return [...byPlayers]
    .map(([numPlayers, own]) => ({
      numPlayers,
      totalLength: sum(own.map(({ length, quantity }) => (length ?? 0) * quantity)),
      gamesWithLength: getQuantityPlays(own),
    }))
    .sort((a, b) => a.numPlayers - b.numPlayers);
}
