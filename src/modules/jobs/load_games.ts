import type { BoardGame } from '#/models/bgg_board_game/board_game';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/**
 * Asks BGG for many games, and lets `store` have some at a time: little is lost with a closed page.
 * Gives the error that kept games away; ids that BGG does not know are none.
 */
export async function loadGames(
  { bgg }: Services,
  bggIds: readonly number[],
  store: (games: readonly BoardGame[]) => Promise<void>,
): Promise<ErrorRef | null> {
  const missing = new Set<number | null>(bggIds);
  const onGames = async (games: readonly BoardGame[]) => {
    for (const { id } of games) missing.delete(id);
    await store(games);
  };
  const answer = await bgg.getBoardGames(bggIds, { onGames });
  if (missing.size === 0 || EitherRef.hasErrors(answer)) return answer.error;
  // Some of many requests may have failed, which the answer does not tell.
  const { error } = await bgg.getBoardGames(
    bggIds.filter(id => missing.has(id)),
    { onGames, isWhole: true },
  );
  LogsModule.logWarnToSync(`games without an answer: ${missing.size}`);
  return error;
}
