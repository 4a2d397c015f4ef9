import type { PayloadAction } from '@reduxjs/toolkit';
import { getGameStats } from '#/extensions/game_stats';
import { reload } from '#/lists/reload';
import { CustomExtraDataState } from '#/models/custom_extra_data_state';
import type { StoredGame } from '#/models/game_state';
import type { GameStats } from '#/models/game_stats';
import { PlayerState } from '#/models/player_state';
import type { Services } from '#/modules/services';

/** Every play counts here, also one that the player's own statistics leave out. */
export async function updateGameStats(
  services: Services,
  game: StoredGame,
  show: (stats: GameStats) => PayloadAction<GameStats>,
): Promise<void> {
  const { playsService, statisticsService, playersService, customFieldsService } =
    services.repository;
  const read = async () => {
    const [plays, results, players, values] = await Promise.all([
      playsService.getPlaysByGame(game.id),
      statisticsService.getAllInfoPlaysPlayer({ gameId: game.id }),
      playersService.getPlayers(),
      customFieldsService.getStatsCustomExtraDataByAllPlays(game.id),
    ]);
    return getGameStats(game, {
      plays: plays.map(({ playDate, quantity }) => ({ playDate, quantity })),
      results,
      players: players.map(PlayerState.fromRepository),
      values: values.map(CustomExtraDataState.fromRepository),
    });
  };
  await reload(services, read, show);
}
