import { suits } from '#/lists/game_list';
import type { StoredGame } from '#/models/game_state';

/** Conditions for the game; 0 means any. */
export type RandomGameFilter = Readonly<{
  players: number;
  /** Minutes. */
  time: number;
  age: number;
  onlyOwned: boolean;
}>;

/** A wheel with more of them could not be read. */
const most = 12;

/** The games that could be played now. */
export const findPlayableGames = (
  games: readonly StoredGame[],
  { onlyOwned, ...table }: RandomGameFilter,
): StoredGame[] =>
  games.filter(
    game =>
      !game.expansion &&
      // Games that have left the collection are only hidden.
      (!onlyOwned || (game.own && game.visible)) &&
      suits(game, table),
  );

/** A few of them by lot. */
export function drawGames(
  games: readonly StoredGame[],
  random: () => number = Math.random,
): StoredGame[] {
  const left = [...games];
  return Array.from({ length: Math.min(most, left.length) }, () =>
    left.splice(Math.floor(random() * left.length), 1),
  ).flat();
}
