import { getQuantityPlays, getQuantityWinPlays } from '#/extensions/list';
import type { PlayerGamesSort } from '#/models/enumerations';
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

/** The statistics of one player, or of all plays. */
export const PlayersModule = {
  async getPlayerInfoExpanded(
    services: Services,
    player: PlayerState,
    [start, end]: Period = [null, null],
    { isForStats = false, playerGamesSort = 'COUNT_PLAYS' as PlayerGamesSort } = {},
  ): Promise<PlayerInfoExpanded> {
    const { statisticsService } = services.repository;
    const results = await statisticsService.getInfoPlaysPlayer(player.id, {
      start,
      end,
      isForStats,
    });
    const games = await readGames(services, results);
    return expand(
      {
        player,
        playsCount: getQuantityPlays(results),
        playsWin: getQuantityWinPlays(results),
      },
      PlaysCommons.getInfoGames(games, results, { playerGamesSort }),
      results,
    );
  },

  async getAllPlayerInfoExpanded(
    services: Services,
    [start, end]: Period = [null, null],
    {
      playerGamesSort = 'COUNT_PLAYS' as PlayerGamesSort,
      /** The ids of the plays that count; all unless given. */
      only = null as ReadonlySet<number> | null,
    } = {},
  ): Promise<PlayerInfoExpanded> {
    const { statisticsService } = services.repository;
    const all = await statisticsService.getInfoGenericRepository({ start, end, isForStats: true });
    const plays = only ? all.filter(({ id }) => only.has(id)) : all;
    const games = await readGames(services, plays);
    return expand(
      { player: null, playsCount: getQuantityPlays(plays), playsWin: 0 },
      PlaysCommons.getInfoGamesByGeneric(games, plays, playerGamesSort),
      plays,
    );
  },
};

const readGames = (services: Services, plays: readonly Place[]) =>
  readGamesByIds(
    services,
    plays.map(({ gameId }) => gameId),
  );

const expand = (
  infoPlayer: InfoPlayer,
  infoGames: readonly InfoGame[],
  plays: readonly (Place & CountedPlay)[],
): PlayerInfoExpanded => ({
  infoPlayer,
  infoGames,
  hIndex: getHIndex(infoGames),
  locationIds: [...new Set(plays.flatMap(({ locationId }) => locationId ?? []))],
  rows: plays,
});
