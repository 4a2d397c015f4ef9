import { byName } from '#/extensions/list';
import { readComplexGames } from '#/lists/complex_games';
import { readMembers } from '#/lists/read_members';
import { reading } from '#/lists/reading';
import { MettingState } from '#/models/metting_state';
import { PlaysModule } from '#/modules/plays_module';
import type { Services } from '#/modules/services';
import { PlaysCommons } from '#/statistics/plays_commons';
import {
  LoadActiveMettingInDashboardAction,
  LoadPendingMettingsInDashboardAction,
  LoadPlayersMettingInDashboardAction,
  LoadPlaysMettingInDashboardAction,
} from '#/store/dashboard';
import { LoadMettingsAction } from '#/store/mettings';

/** All game nights by name, those that are over at the end. */
export const updateMettings = reading(
  ['Mettings', 'Player', 'BoardGame', 'Location'],
  async (services: Services, show): Promise<readonly MettingState[]> => {
    const rows = await services.repository.mettingsService.getMettings();
    const mettings = await readMembers(services, rows, MettingState.fromRepository);
    mettings.sort((a, b) => Number(a.finished) - Number(b.finished) || byName(a, b));
    show(LoadMettingsAction(mettings));
    return mettings;
  },
);

/** All game nights, with the plays and standings of the active one. */
export const updateMettingsAndActive = reading(
  ['Mettings', 'ComplexGame', 'Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (services: Services, show): Promise<void> => {
    const mettings = await updateMettings(services);
    const active = mettings.find(metting => metting.active) ?? null;
    // Before the plays have been read, as a play that is logged meanwhile belongs to the active game night.
    show(
      LoadActiveMettingInDashboardAction(active),
      LoadPendingMettingsInDashboardAction(
        mettings.filter(metting => !metting.active && !metting.finished),
      ),
    );
    const [plays, categories] = await Promise.all([
      active ? PlaysModule.getPlaysByMetting(services, active.id) : [],
      readComplexGames(services),
    ]);
    show(
      LoadPlaysMettingInDashboardAction(plays),
      LoadPlayersMettingInDashboardAction(
        PlaysCommons.getPlayersScore(active?.players ?? [], plays, categories),
      ),
    );
  },
);
