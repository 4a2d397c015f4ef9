import { GameState, type StoredGame } from '#/models/game_state';
import { LeagueState } from '#/models/league_state';
import type { PlayState } from '#/models/play_state';
import type { LeagueRepository } from '#/models/repository/league_repository';
import type { Stored } from '#/models/repository/record';
import { joinIds, readIds } from '#/models/stored_values';
import { readPlays } from '#/modules/read_plays';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';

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

  /** A league with all that it takes to know whether it is played, and its plays. */
  async readStored(
    tx: RepositoryService,
    row: Stored<LeagueRepository>,
  ): Promise<readonly [LeagueState, readonly PlayState[]]> {
    const games = await tx.gamesService.getGamesByIds(readIds(row.games));
    const league = LeagueState.fromRepository(row, games.map(GameState.fromRepository), null, []);
    return [league, await readPlays(tx, await tx.mettingsService.getPlaysByLeague(row.id))];
  },

  /**
   * The plays of a game that leaves the league no longer count there. One that is new lacks all of
   * its plays: a league that had all of them is open again.
   */
  setGames: ({ repository }: Services, id: number, games: readonly StoredGame[]): Promise<number> =>
    repository.transaction(async tx => {
      const row = await tx.leaguesService.getLeagueById(id);
      if (!row) return 0;
      const [league, plays] = await LeagueModule.readStored(tx, row);
      const isOpenAgain =
        LeagueModule.isPlayed(league, plays) && !LeagueModule.isPlayed({ ...league, games }, plays);
      const gameIds = games.map(game => game.id);
      await tx.mettingsService.removeLeagueInOtherGames(id, gameIds);
      return tx.leaguesService.updateLeague({
        id,
        games: joinIds(games),
        ...(isOpenAgain && { completed: 0 }),
      });
    }),
};
