import type { App } from '#/app/app';
import { updateLastPlays } from '#/lists/plays';
import type { PlayerState } from '#/models/player_state';
import type { Draft } from '#/models/repository/record';
import { createPlayer } from '#/modules/new_player';
import type { AppState } from '#/store/app_state';
import { PlayersSortPreferenceAction } from '#/store/preferences';
import { readPlayersOnDialog } from '#/ui/widgets/players/viewmodels/players_dialog_view_model';

/** Who played last time, as they are now; the anonymous player and the automa may be among them. */
function getLastPlayers({ playersOnDialog, dashboard }: AppState): readonly PlayerState[] {
  const { players, anonymousPlayer, automaPlayer } = playersOnDialog;
  const all = [...(players ?? []), anonymousPlayer, automaPlayer];
  // The very last play may be the one whose players are about to be chosen.
  const lastPlay = dashboard.plays.find(play => play.players.length > 0);
  return (lastPlay?.players ?? []).flatMap(
    ({ player }) => all.find(each => each?.id === player.id) ?? [],
  );
}

export const PlayerWithTeamsDialogViewModel = {
  select: (state: AppState) => ({
    players: state.playersOnDialog.players,
    lastPlayers: getLastPlayers(state),
    anonymousPlayer: state.playersOnDialog.anonymousPlayer,
    automaPlayer: state.playersOnDialog.automaPlayer,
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
