import { byName } from '#/extensions/list';
import { readComplexGames } from '#/lists/complex_games';
import { readMembers } from '#/lists/read_members';
import { reading } from '#/lists/reading';
import { reload } from '#/lists/reload';
import { MettingState } from '#/models/metting_state';
import { PlaysModule } from '#/modules/plays_module';
import type { Services } from '#/modules/services';
import { PlaysCommons } from '#/statistics/plays_commons';
import {
  LoadActiveMettingInDashboardAction,
  LoadDeleteActiveMettingInDashboardAction,
  LoadPlayersMettingInDashboardAction,
  LoadPlaysMettingInDashboardAction,
} from '#/store/dashboard';
import { LoadingMettingsAction, LoadMettingsAction } from '#/store/mettings';

/** All game nights by name, those that are over at the end. */
export const updateMettings = reading(
  ['Mettings', 'Player', 'BoardGame', 'Location'],
  async (services: Services): Promise<void> => {
    const read = async () => {
      const rows = await services.repository.mettingsService.getMettings();
      const mettings = await readMembers(services, rows, MettingState.fromRepository);
      return mettings.sort((a, b) => Number(a.finished) - Number(b.finished) || byName(a, b));
    };
    await reload(services, read, LoadMettingsAction).finally(() =>
      services.store.dispatch(LoadingMettingsAction(false)),
    );
  },
);

export function updateActiveMettingInDashboardFromMettings({ store }: Services): void {
  const active = store.getState().mettings.mettings.find(metting => metting.active);
  store.dispatch(
    active
      ? LoadActiveMettingInDashboardAction(active)
      : LoadDeleteActiveMettingInDashboardAction(),
  );
}

/** The plays and standings of the game night that is under way. */
export async function updatePlaysInActiveDashboardMetting(services: Services): Promise<void> {
  const { store } = services;
  const metting = store.getState().dashboard.activeMetting;
  if (metting?.id == null) return;
  const [plays, categories] = await Promise.all([
    PlaysModule.getPlaysByMetting(services, metting.id),
    readComplexGames(services),
  ]);
  if (store.getState().dashboard.activeMetting?.id !== metting.id) return;
  store.dispatch(LoadPlaysMettingInDashboardAction(plays));
  store.dispatch(
    LoadPlayersMettingInDashboardAction(
      PlaysCommons.getPlayersScore(metting.players, plays, categories),
    ),
  );
}

/** The game nights, and which one is under way. */
export const updateMettingsAndActive = reading(
  ['Mettings', 'ComplexGame', 'Plays', 'PlayersPlays', 'Player', 'BoardGame', 'Location'],
  async (services: Services): Promise<void> => {
    await updateMettings(services);
    updateActiveMettingInDashboardFromMettings(services);
    await updatePlaysInActiveDashboardMetting(services);
  },
);
