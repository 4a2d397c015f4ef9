/*
 * Counts the games that the owner has played since the first day of the year and shows that number
 * on the dashboard. Without a player for the owner the list is empty, so the count becomes 0.
 */
import { firstDayYear, now } from '#/extensions/date_time';
import { reading } from '#/lists/reading';
import type { StoredGame } from '#/models/game_state';
import { PlayerState } from '#/models/player_state';
import { PlayersModule } from '#/modules/players_module';
import type { Services } from '#/modules/services';
import { LoadGamesThisYearAction } from '#/store/dashboard';

/** The games that the owner of the device has played this year, the most played first. */
export async function getGamesThisYear(services: Services): Promise<readonly StoredGame[]> {
  const me = await services.repository.playersService.getPlayerMe();
  if (!me) return [];
  // Read once, so that the start and the end of the period come from the same moment, even at the
  // turn of a year.
  const today = now();
  const period = [firstDayYear(today), today] as const;
  const player = PlayerState.fromRepository(me);
  const { infoGames } = await PlayersModule.getPlayerInfoExpanded(services, player, period);
  return infoGames.map(({ game }) => game);
}

export const updateGamesThisYear = reading(
  ['Player', 'Plays', 'PlayersPlays', 'BoardGame'],
  async (services: Services, show): Promise<void> =>
    show(LoadGamesThisYearAction((await getGamesThisYear(services)).length)),
);
