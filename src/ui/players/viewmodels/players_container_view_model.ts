/*
 * Gives the players' page its players and their order, and switches that order.
 */
import type { App } from '#/app/app';
import { updatePlayers } from '#/lists/players';
import type { AppState } from '#/store/app_state';
import { PlayersSortPreferenceAction } from '#/store/preferences';

export const PlayersContainerViewModel = {
  select: ({ players, preferences }: AppState) => ({
    players: players.players,
    playersSort: preferences.playersSort,
  }),

  reads: [updatePlayers],

  operations(app: App) {
    const { store } = app;
    return {
      // The order is read from the store at each call, so repeated calls alternate: NAME becomes
      // COUNT_PLAYS, and anything else becomes NAME.
      toggleOrder(): void {
        const { playersSort } = store.getState().preferences;
        store.dispatch(
          PlayersSortPreferenceAction(playersSort === 'NAME' ? 'COUNT_PLAYS' : 'NAME'),
        );
      },
    };
  },
};
