import { firstDayYear, now } from '#/extensions/date_time';
import { toSimpleBoardGame } from '#/extensions/info_game';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { PlayerState } from '#/models/player_state';
import { PlayersModule } from '#/modules/players_module';
import type { Services } from '#/modules/services';
import { LoadGamesThisYearAction } from '#/store/dashboard';

/** The games that the owner of the device has played this year, the most played first. */
export const updateGamesThisYear = reading(
  ['Player', 'Plays', 'PlayersPlays', 'BoardGame'],
  async (services: Services): Promise<void> => {
    const read = async () => {
      const me = await services.repository.playersService.getPlayerMe();
      if (!me) return { count: 0, games: [] };
      const today = now();
      const period = [firstDayYear(today), today] as const;
      const player = PlayerState.fromRepository(me);
      const { infoGames } = await PlayersModule.getPlayerInfoExpanded(services, player, period);
      return { count: infoGames.length, games: toSimpleBoardGame(infoGames) };
    };
    await reload(services, read, LoadGamesThisYearAction);
  },
);
