import type { StoredGame } from '#/models/game_state';
import { joinIds } from '#/models/stored_values';
import type { Services } from '#/modules/services';

export const LeagueModule = {
  /** The plays of a game that leaves the league no longer count there. */
  setGames: ({ repository }: Services, id: number, games: readonly StoredGame[]): Promise<number> =>
    repository.transaction(async ({ leaguesService, mettingsService }) => {
      const gameIds = games.map(game => game.id);
      await mettingsService.removeLeagueInOtherGames(id, gameIds);
      return leaguesService.updateLeague({ id, games: joinIds(games) });
    }),
};
