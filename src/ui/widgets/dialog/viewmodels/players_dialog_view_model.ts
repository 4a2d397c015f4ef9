/*
 * Connects the choice of a player with the store, the database and the creation of new players.
 * The view gets the filtered list from `select`; `operations` describes the players to
 * `namedItems` and adds `create`.
 */
import type { App } from '#/app/app';
import { PlayerState } from '#/models/player_state';
import type { Draft } from '#/models/repository/record';
import { createPlayer } from '#/modules/new_player';
import type { AppState } from '#/store/app_state';
import {
  LoadFilteredPlayersOnDialogAction,
  LoadPlayersOnDialogAction,
} from '#/store/players_on_dialog';
import { namedItems } from '#/ui/widgets/dialog/viewmodels/named_items';

/** The people to choose from, without the anonymous player and the automa. */
export const PlayersDialogViewModel = {
  select: ({ playersOnDialog }: AppState) => ({ items: playersOnDialog.filteredPlayers }),

  operations: (app: App) => ({
    ...namedItems(app, {
      read: async () =>
        (await app.repository.playersService.getPlayers()).map(PlayerState.fromRepository),
      select: ({ playersOnDialog }) => playersOnDialog.players,
      loaded: LoadPlayersOnDialogAction,
      filtered: LoadFilteredPlayersOnDialogAction,
    }),
    // Stands after the spread, so it would win over an operation of the same name.
    create: (player: Draft<PlayerState>) => createPlayer(app, player),
  }),
};
