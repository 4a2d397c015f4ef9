import { createSelector } from 'reselect';
import type { App } from '#/app/app';
import { updateLastPlays } from '#/lists/plays';
import type { PlayerState } from '#/models/player_state';
import type { Draft } from '#/models/repository/record';
import { createPlayer } from '#/modules/new_player';
import type { AppState } from '#/store/app_state';
import { PlayersSortPreferenceAction } from '#/store/preferences';
import { playerOrders } from '#/ui/widgets/players/viewmodels/player_orders';
import { readPlayersOnDialog } from '#/ui/widgets/players/viewmodels/players_dialog_view_model';

const getPlayers = createSelector(
  [
    ({ playersOnDialog }: AppState) => playersOnDialog.players,
    ({ preferences }: AppState) => preferences.playersSort,
  ],
  (players, order) => players.toSorted(playerOrders[order]),
);

/** Who played last time, as they are now; the anonymous player and the automa may be among them. */
const getLastPlayers = createSelector(
  [
    ({ playersOnDialog }: AppState) => playersOnDialog,
    // The very last play may be the one whose players are about to be chosen.
    ({ dashboard }: AppState) => dashboard.plays.find(({ players }) => players.length > 0),
  ],
  ({ players, anonymousPlayer, automaPlayer }, lastPlay): readonly PlayerState[] => {
    const all = [...players, anonymousPlayer, automaPlayer].filter(each => each !== null);
    const playerOf = new Map(all.map(each => [each.id, each]));
    return lastPlay?.players.flatMap(({ player }) => playerOf.get(player.id) ?? []) ?? [];
  },
);

export const PlayerWithTeamsDialogViewModel = {
  select: (state: AppState) => ({
    players: getPlayers(state),
    lastPlayers: getLastPlayers(state),
    anonymousPlayer: state.playersOnDialog.anonymousPlayer,
    automaPlayer: state.playersOnDialog.automaPlayer,
    loading: state.playersOnDialog.loading,
    playersSort: state.preferences.playersSort,
  }),

  reads: [updateLastPlays, readPlayersOnDialog],

  operations: (app: App) => ({
    changeSort(): void {
      const { playersSort } = app.store.getState().preferences;
      app.store.dispatch(
        PlayersSortPreferenceAction(playersSort === 'NAME' ? 'COUNT_PLAYS' : 'NAME'),
      );
    },

    createPlayer: (player: Draft<PlayerState>) => createPlayer(app, { ...player, countPlays: 0 }),
  }),
};
