import type { App } from '#/app/app';
import { updatePlayers } from '#/lists/players';
import type { AppState } from '#/store/app_state';
import { LoadFilteredPlayersAction } from '#/store/players';
import { PlayersSortPreferenceAction } from '#/store/preferences';
import { filterByName, playerOrders } from '#/ui/widgets/dialog/viewmodels/named_items';

export const PlayersContainerViewModel = {
  select: ({ players, preferences }: AppState) => ({
    players: players.players,
    filteredPlayers: players.filteredPlayers,
    loading: players.loading,
    playersSort: preferences.playersSort,
  }),

  reads: [updatePlayers],

  operations(app: App) {
    const { store } = app;
    const order = () => playerOrders[store.getState().preferences.playersSort];
    const filter = (text: string): void => {
      const found = filterByName(store.getState().players.players, text);
      store.dispatch(LoadFilteredPlayersAction(found.sort(order())));
    };
    return {
      filter,

      toggleOrder(text: string): void {
        const { playersSort } = store.getState().preferences;
        store.dispatch(
          PlayersSortPreferenceAction(playersSort === 'NAME' ? 'COUNT_PLAYS' : 'NAME'),
        );
        filter(text);
      },
    };
  },
};
