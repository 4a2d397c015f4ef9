import { sum } from '#/extensions/list';
import { GameState } from '#/models/game_state';
import type { InfoGame } from '#/models/info_game';
import type { SimpleBoardGame } from '#/models/simple_board_game';

type Played = Pick<InfoGame, 'playsCount'>;

const mostPlayedFirst = (games: readonly Played[]): number[] =>
  games.map(({ playsCount }) => playsCount).sort((a, b) => b - a);

/** The largest number h of games that were played at least h times each. */
export const getHIndex = (games: readonly Played[]): number =>
  mostPlayedFirst(games).filter((count, index) => count > index).length;

/**
 * The h-index and how much of the way to the next one is done: of the plays that h + 1 games with
 * h + 1 plays each need, those that the present h-index does not need already.
 */
export function getHIndexProgress(games: readonly Played[]): number {
  const hIndex = getHIndex(games);
  const next = hIndex + 1;
  const plays = mostPlayedFirst(games)
    .slice(0, next)
    .map(count => Math.min(count, next));
  return hIndex + (sum(plays) - hIndex ** 2) / (next ** 2 - hIndex ** 2);
}

/** Games without a picture are left out. */
export const toSimpleBoardGame = (games: readonly InfoGame[]): SimpleBoardGame[] =>
  games.flatMap(({ game, playsCount }) => GameState.toSimpleBoardGame(game, playsCount) ?? []);
