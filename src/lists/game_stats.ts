/*
 * Gathers play dates, player totals, custom field totals and the people for one game, and leaves
 * the reckoning to getGameStats.
 */
import type { StoredGame } from '#/models/game_state';
import type { GameStats } from '#/models/game_stats';
import { PlayerState } from '#/models/player_state';
import type { Services } from '#/modules/services';
import { getGameStats } from '#/statistics/game_stats';

/** Every play counts here, also one that the player's own statistics leave out. */
export async function readGameStats(
  { repository }: Services,
  game: StoredGame,
): Promise<GameStats> {
  const { statisticsService, playersService, customFieldsService } = repository;
  // None of the four reads needs the answer of another, so they run together; if one fails, the
  // whole call rejects.
  const [plays, totals, values, players] = await Promise.all([
    statisticsService.getPlayDates(game.id),
    statisticsService.getPlayerTotals(game.id),
    customFieldsService.getValueTotals(game.id),
    playersService.getPlayers(),
  ]);
  return getGameStats(game, {
    plays,
    totals,
    values,
    players: players.map(PlayerState.fromRepository),
  });
}
