import { byName } from '#/extensions/list';
import { readMembers } from '#/lists/read_members';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { LeagueState } from '#/models/league_state';
import { LeagueModule } from '#/modules/league_module';
import type { Services } from '#/modules/services';
import { LoadingLeaguesAction, LoadLeaguesAction } from '#/store/leagues';

/** All leagues by name with their progress, the completed ones at the end. */
export const updateLeagues = reading(
  ['League', 'Plays', 'Player', 'BoardGame', 'Location'],
  (services: Services): Promise<readonly LeagueState[]> => {
    const { leaguesService, countsService } = services.repository;
    const read = async () => {
      const [rows, plays] = await Promise.all([
        leaguesService.getLeagues(),
        countsService.getEntriesByLeague(),
      ]);
      const leagues = await readMembers(services, rows, LeagueState.fromRepository);
      return leagues
        .map(league => ({
          ...league,
          percentage: LeagueModule.percentageOf(league, plays.get(league.id) ?? 0),
        }))
        .sort((a, b) => Number(a.completed) - Number(b.completed) || byName(a, b));
    };
    return reload(services, read, LoadLeaguesAction).finally(() =>
      services.store.dispatch(LoadingLeaguesAction(false)),
    );
  },
);
