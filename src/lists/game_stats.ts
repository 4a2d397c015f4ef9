import type { PayloadAction } from '@reduxjs/toolkit';
import { getGameStats } from '#/extensions/game_stats';
import { reload } from '#/lists/reload';
import type { StoredGame } from '#/models/game_state';
import type { GameStats } from '#/models/game_stats';
import { PlayerState } from '#/models/player_state';
import type { Services } from '#/modules/services';

/** Every play counts here, also one that the player's own statistics leave out. */
export async function updateGameStats(
  services: Services,
  game: StoredGame,
  show: (stats: GameStats) => PayloadAction<unknown>,
): Promise<void> {
  const { statisticsService, playersService, customFieldsService } = services.repository;
  const read = async () => {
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
  };
  await reload(services, read, show);
}
