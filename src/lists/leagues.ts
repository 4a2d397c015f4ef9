import { byName } from '#/extensions/list';
import { readMembers } from '#/lists/read_members';
import { reading } from '#/lists/reading';
import { LeagueState } from '#/models/league_state';
import type { LeagueRepository } from '#/models/repository/league_repository';
import type { Stored } from '#/models/repository/record';
import type { Services } from '#/modules/services';
import { LoadLeaguesAction } from '#/store/leagues';

/** Leagues with all that belongs to them, and how far their plays have brought them. */
export async function readLeagues(
  services: Services,
  rows: readonly Stored<LeagueRepository>[],
): Promise<LeagueState[]> {
  const played = await services.repository.countsService.getPlaysByLeague();
  return readMembers(services, rows, (row, ...members) =>
    LeagueState.fromRepository(row, ...members, played.get(row.id)),
  );
}

/** All leagues by name, the completed ones at the end. */
export const updateLeagues = reading(
  ['League', 'Plays', 'Player', 'BoardGame', 'Location'],
  async (services: Services, show): Promise<readonly LeagueState[]> => {
    const rows = await services.repository.leaguesService.getLeagues();
    const leagues = await readLeagues(services, rows);
    leagues.sort((a, b) => Number(a.completed) - Number(b.completed) || byName(a, b));
    show(LoadLeaguesAction(leagues));
    return leagues;
  },
);
