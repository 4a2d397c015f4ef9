import { firstDayYear, now } from '#/extensions/date_time';
import { reading } from '#/lists/reading';
import { PlayerState } from '#/models/player_state';
import { PlayersModule } from '#/modules/players_module';
import type { Services } from '#/modules/services';
import { toSimpleBoardGame } from '#/statistics/info_game';
import { LoadGamesThisYearAction } from '#/store/dashboard';

/** The games that the owner of the device has played this year, the most played first. */
export const updateGamesThisYear = reading(
  ['Player', 'Plays', 'PlayersPlays', 'BoardGame'],
  async (services: Services, show): Promise<void> => {
    const me = await services.repository.playersService.getPlayerMe();
    if (!me) return show(LoadGamesThisYearAction({ count: 0, games: [] }));
    const today = now();
    const period = [firstDayYear(today), today] as const;
    const player = PlayerState.fromRepository(me);
    const { infoGames } = await PlayersModule.getPlayerInfoExpanded(services, player, period);
    const games = toSimpleBoardGame(infoGames);
    show(LoadGamesThisYearAction({ count: infoGames.length, games }));
  },
);
