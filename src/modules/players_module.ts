import { getQuantityPlays, getQuantityWinPlays } from '#/extensions/list';
import type { InfoGame } from '#/models/info_game';
import type { CountedPlay, InfoPlayer, PlayerInfoExpanded } from '#/models/info_player';
import type { PlayerState } from '#/models/player_state';
import { readGamesByIds } from '#/modules/collection';
import type { Services } from '#/modules/services';
import { getHIndex } from '#/statistics/info_game';
import { PlaysCommons } from '#/statistics/plays_commons';

/** As `PlayRangeState.getDays` gives it: null for the whole log. */
type Period = readonly [start: string | null, end: string | null];
type Place = Readonly<{ gameId: number; locationId: number | null }>;
type Counted = Place & CountedPlay & Readonly<{ noInStats: number }>;

/**
 * Totals of the plays of one player, or of all. With `isForStats`, plays that the user keeps out of the
 * statistics are counted as `leftOut`: a screen that shows the total also says how many are missing.
 */
export const PlayersModule = {
  async getPlayerInfoExpanded(
    services: Services,
    player: PlayerState,
    [start, end]: Period = [null, null],
    { isForStats = false } = {},
  ): Promise<PlayerInfoExpanded> {
    const { statisticsService } = services.repository;
    const all = await statisticsService.getInfoPlaysPlayer(player.id, { start, end });
    const results = isForStats ? all.filter(countsInStats) : all;
    const games = await readGames(services, results);
    return expand(
      all,
      results,
      {
        player,
        playsCount: getQuantityPlays(results),
        playsWin: getQuantityWinPlays(results),
      },
      PlaysCommons.getInfoGames(games, results),
    );
  },

  async getAllPlayerInfoExpanded(
    services: Services,
    [start, end]: Period = [null, null],
    {
      isForStats = false,
      /** Only the plays at one place. */
      locationId = null as number | null,
      /** Only the plays with these ids. */
      only = null as ReadonlySet<number> | null,
    } = {},
  ): Promise<PlayerInfoExpanded> {
    const { statisticsService } = services.repository;
    const found = await statisticsService.getInfoGenericRepository({ start, end, locationId });
    const all = only ? found.filter(({ id }) => only.has(id)) : found;
    const plays = isForStats ? all.filter(countsInStats) : all;
    const games = await readGames(services, plays);
    return expand(
      all,
      plays,
      { player: null, playsCount: getQuantityPlays(plays), playsWin: 0 },
      PlaysCommons.getInfoGamesByGeneric(games, plays),
    );
  },
};

const countsInStats = ({ noInStats }: Counted): boolean => noInStats !== 1;

const readGames = (services: Services, plays: readonly Place[]) =>
  readGamesByIds(
    services,
    plays.map(({ gameId }) => gameId),
  );

const expand = (
  all: readonly Counted[],
  plays: readonly Counted[],
  infoPlayer: InfoPlayer,
  infoGames: readonly InfoGame[],
): PlayerInfoExpanded => ({
  infoPlayer,
  infoGames,
  hIndex: getHIndex(infoGames),
  locationIds: [...new Set(plays.flatMap(({ locationId }) => locationId ?? []))],
  leftOut: getQuantityPlays(all) - getQuantityPlays(plays),
  rows: plays,
});
