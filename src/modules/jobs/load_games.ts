import type { BoardGame } from '#/models/bgg_board_game/board_game';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/** A few requests' worth: soon enough for a progress bar, and little is lost with a closed page. */
const GAMES_AT_ONCE = 60;

/**
 * Asks BGG for many games and hands them to `store` some at a time, while the next ones are on
 * their way. Gives the errors that kept games away; ids that BGG does not know are none.
 */
export async function loadGames(
  { bgg }: Services,
  bggIds: readonly number[],
  store: (games: readonly BoardGame[]) => Promise<void>,
): Promise<readonly ErrorRef[]> {
  const errors: ErrorRef[] = [];
  const ask = async (start: number) => {
    const ids = bggIds.slice(start, start + GAMES_AT_ONCE);
    const answer = await bgg.getBoardGames(ids);
    if (EitherRef.hasErrors(answer)) return answer;
    // Of several requests only some may have failed, which the answer does not tell.
    const found = new Set(answer.item.map(({ id }) => id));
    const missing = ids.filter(id => !found.has(id));
    if (missing.length === 0) return answer;
    const rest = await bgg.getBoardGames(missing);
    errors.push(...rest.errors);
    const games = [...answer.item, ...(rest.item ?? [])];
    LogsModule.logWarnToSync(`games unknown to BGG: ${ids.length - games.length}`);
    return EitherRef.item(games);
  };

  let next = ask(0);
  for (let start = 0; start < bggIds.length; start += GAMES_AT_ONCE) {
    const answer = await next;
    // BGG is gone, and would be asked in vain for all others.
    if (EitherRef.hasErrors(answer)) return answer.errors;
    if (start + GAMES_AT_ONCE < bggIds.length) next = ask(start + GAMES_AT_ONCE);
    await store(answer.item);
  }
  return errors;
}
