import type { LeagueState } from '#/models/league_state';
import type { Services } from '#/modules/services';

export const LeagueModule = {
  async getPercentage({ repository }: Services, league: LeagueState): Promise<number> {
    const plays = await repository.leaguesService.getCountPlaysInLeague(league.id);
    return LeagueModule.percentageOf(league, plays ?? 0);
  },

  /** How much of a league so many plays are. Games that are played more often than asked give more than 100. */
  percentageOf({ numberOfPlaysByGame, games }: LeagueState, plays: number): number {
    const asked = numberOfPlaysByGame * games.length;
    return asked > 0 ? Math.trunc((plays * 100) / asked) : 0;
  },
};
