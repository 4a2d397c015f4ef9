import type { BoardGame } from '#/models/bgg_board_game/board_game';
import type { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import type { Services } from '#/modules/services';

/** Users who do not find the game among the first hits type more of its name. */
const HITS_WITH_DETAILS = 60;

/** BGG lists a game once for each of its names that match. */
export function onceEach(hits: readonly BoardGameRef[]): BoardGameRef[] {
  const seen = new Set<number>();
  return hits.filter(({ id }) => !seen.has(id) && seen.add(id));
}

/** The pictures of what was found, and whether it is an expansion. */
export const readDetails = (
  { bgg }: Services,
  hits: readonly BoardGameRef[],
): Promise<readonly BoardGame[]> =>
  bgg.getBoardGamesUsingCacheIfPossible(hits.slice(0, HITS_WITH_DETAILS).map(({ id }) => id));
