import type { App } from '#/app/app';
import { firstDayYear, now } from '#/extensions/date_time';
import type { InfoGame } from '#/models/info_game';
import type { PlayerState } from '#/models/player_state';
import { PlayersModule } from '#/modules/players_module';
import type { AppState } from '#/store/app_state';

export const ChristmasViewModel = {
  /** It changes with every play of its own. */
  select: ({ me }: AppState) => ({ me }),

  operations: (app: App) => ({
    /** One entry for each game, the most played first. */
    async getPlaysThisYear(
      player: PlayerState | null,
      today = now(),
    ): Promise<readonly InfoGame[]> {
      if (!player) return [];
      const period = [firstDayYear(today), today] as const;
      return (await PlayersModule.getPlayerInfoExpanded(app, player, period)).infoGames;
    },
  }),
};
