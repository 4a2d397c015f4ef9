import type { StoredGame } from '#/models/game_state';
import { LeagueState } from '#/models/league_state';
import type { PlayState } from '#/models/play_state';
import { joinIds } from '#/models/stored_values';
import type { Services } from '#/modules/services';

export const LeagueModule = {
  /** How much of a league so many plays are. Games that are played more often than asked give more than 100. */
  percentageOf({ numberOfPlaysByGame, games }: LeagueState, plays: number): number {
    const asked = numberOfPlaysByGame * games.length;
    return asked > 0 ? Math.trunc((plays * 100) / asked) : 0;
  },

  /** Whether every game has all of its plays: more plays of one do not make up for another. */
  isPlayed: (league: LeagueState, plays: readonly PlayState[]): boolean =>
    league.games.length > 0 &&
    league.games.every(game => LeagueState.getPlayToBeCompleted(league, game, plays) === 0),

  /** The plays of a game that leaves the league no longer count there. */
  setGames: ({ repository }: Services, id: number, games: readonly StoredGame[]): Promise<number> =>
    repository.transaction(async ({ mettingsService, leaguesService }) => {
      const gameIds = games.map(game => game.id);
      await mettingsService.removeLeagueInOtherGames(id, gameIds);
      return leaguesService.updateLeague({ id, games: joinIds(games) });
    }),
};
