/*
 * Gathers what a dialog for choosing players needs: the people, the anonymous player and the
 * automa, those of the last play, and the sort preference. The reads fill the store, select picks
 * from it, and the operations change the preference or create a player. The sort is passed on
 * beside the players, not applied to them.
 */
import type { App } from '#/app/app';
import { updateLastPlays } from '#/lists/plays';
import type { PlayerState } from '#/models/player_state';
import type { Draft } from '#/models/repository/record';
import { createPlayer } from '#/modules/new_player';
import type { AppState } from '#/store/app_state';
import { PlayersSortPreferenceAction } from '#/store/preferences';
import {
  getLastPlayers,
  readPlayersOnDialog,
} from '#/ui/widgets/players/viewmodels/players_dialog_view_model';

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
      // Any sort other than NAME goes back to NAME.
      app.store.dispatch(
        PlayersSortPreferenceAction(playersSort === 'NAME' ? 'COUNT_PLAYS' : 'NAME'),
      );
    },

    // The zero comes after the spread, so it replaces whatever count the draft carries, null
    // included.
    createPlayer: (player: Draft<PlayerState>) => createPlayer(app, { ...player, countPlays: 0 }),
  }),
};
