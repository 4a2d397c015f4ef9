import { sum } from '#/extensions/list';
import type { GameState } from '#/models/game_state';
import type { InfoGameLength } from '#/models/info_game';

/** What both kinds of statistics rows know of the time a play took. */
type PlayLength = Readonly<{
  /** The play's id. */
  id: number;
  /** Minutes; 0 or null when the user did not note it. */
  length: number | null;
  quantity: number;
  countPlayers: number | null;
}>;

/** The minutes spent on a game; plays without a noted length count with the game's usual one. */
export const getLegth = (
  plays: readonly Pick<PlayLength, 'length' | 'quantity'>[],
  game: Pick<GameState, 'minPlayTime' | 'maxPlayTime'>,
): number =>
  sum(
    plays.map(
      ({ length, quantity }) => (length || game.minPlayTime || game.maxPlayTime || 0) * quantity,
    ),
  );

/** How long plays took by number of players, from noted lengths only; each play counts once. */
export function getInfoGameLength(rows: readonly PlayLength[]): InfoGameLength[] {
  const plays = new Map<number, PlayLength>();
  for (const row of rows) if (!plays.has(row.id)) plays.set(row.id, row);

  const byPlayers = new Map<number, InfoGameLength>();
  for (const { length, countPlayers } of plays.values()) {
    if (!length || !countPlayers) continue;
    const entry = byPlayers.get(countPlayers);
    byPlayers.set(countPlayers, {
      numPlayers: countPlayers,
      totalLength: (entry?.totalLength ?? 0) + length,
      gamesWithLength: (entry?.gamesWithLength ?? 0) + 1,
    });
  }
  return [...byPlayers.values()].sort((a, b) => a.numPlayers - b.numPlayers);
}
