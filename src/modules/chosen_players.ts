import type { Services } from '#/modules/services';
import {
  StatsDashboardUser1PreferencesAction,
  StatsDashboardUser2PreferencesAction,
} from '#/store/preferences';
import { LoadStatPlayersAddPlayerIdsAction } from '#/store/stat_players';
import { together } from '#/store/together';

/**
 * Settings name the players whom the user has chosen for comparisons by their ids. So they have to follow when
 * people get other ids. `find` gives the new one, or null for those who are gone.
 */
export function moveChosenPlayers(
  { store }: Pick<Services, 'store'>,
  find: (id: number) => number | null,
): void {
  const { preferences, statPlayers } = store.getState();
  const move = (id: number | null) => (id === null ? null : find(id));
  const first = move(preferences.statsDashboardUser1);
  const second = move(preferences.statsDashboardUser2);
  const compared = statPlayers.idPlayers.map(find).filter(id => id !== null);
  store.dispatch(
    together(
      StatsDashboardUser1PreferencesAction(first),
      // Two who have become one person make no comparison.
      StatsDashboardUser2PreferencesAction(second === first ? null : second),
      LoadStatPlayersAddPlayerIdsAction([...new Set(compared)]),
    ),
  );
}
