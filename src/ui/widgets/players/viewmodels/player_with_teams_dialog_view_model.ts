import type { App } from '#/app/app';
import { reload } from '#/lists/reload';
import { PlayerState } from '#/models/player_state';
import type { Draft } from '#/models/repository/record';
import { createPlayer } from '#/modules/new_player';
import { PlaysModule } from '#/modules/plays_module';
import type { AppState } from '#/store/app_state';
import {
  LoadPlayersAnonymousOnDialogAction,
  LoadPlayersAutomaOnDialogAction,
  LoadPlayersOnDialogAction,
} from '#/store/players_on_dialog';
import { PlayersSortPreferenceAction } from '#/store/preferences';
import { playerOrders } from '#/ui/widgets/players/viewmodels/player_orders';

export const PlayerWithTeamsDialogViewModel = {
  select: ({ playersOnDialog, preferences }: AppState) => ({
    players: playersOnDialog.players,
    anonymousPlayer: playersOnDialog.anonymousPlayer,
    automaPlayer: playersOnDialog.automaPlayer,
    playersSort: preferences.playersSort,
  }),

  operations: (app: App) => {
    const { store, repository } = app;
    const sort = (players: readonly PlayerState[]) =>
      players.toSorted(playerOrders[store.getState().preferences.playersSort]);

    async function read() {
      const { playersService, countsService } = repository;
      const [rows, counts, anonymousRow, automaRow, lastPlays] = await Promise.all([
        playersService.getPlayers(),
        countsService.getEntriesByPlayer(),
        playersService.getAnonymousPlayer(),
        playersService.getAutomaPlayer(),
        PlaysModule.getLastPlays(app),
      ]);
      const players = rows.map(row => ({
        ...PlayerState.fromRepository(row),
        countPlays: counts.get(row.id) ?? 0,
      }));
      const anonymous = PlayerState.fromRepository(anonymousRow);
      const automa = PlayerState.fromRepository(automaRow);
      const playerOf = new Map([...players, anonymous, automa].map(each => [each.id, each]));
      // The very last play may be the one whose players are about to be chosen.
      const lastPlay = lastPlays.find(play => play.players.length > 0);
      const lastPlayers = lastPlay?.players.flatMap(({ player }) => playerOf.get(player.id) ?? []);
      return { players: sort(players), anonymous, automa, lastPlayers: lastPlayers ?? [] };
    }

    return {
      /** Gives back who played last time; the anonymous player and the automa may be among them. */
      async loadPlayers(): Promise<readonly PlayerState[]> {
        const { lastPlayers } = await reload(
          app,
          read,
          ({ players }) => LoadPlayersOnDialogAction(players),
          ({ anonymous }) => LoadPlayersAnonymousOnDialogAction(anonymous),
          ({ automa }) => LoadPlayersAutomaOnDialogAction(automa),
        );
        return lastPlayers;
      },

      changeSort(): void {
        const { playersSort } = store.getState().preferences;
        store.dispatch(
          PlayersSortPreferenceAction(playersSort === 'NAME' ? 'COUNT_PLAYS' : 'NAME'),
        );
        store.dispatch(LoadPlayersOnDialogAction(sort(store.getState().playersOnDialog.players)));
      },

      createPlayer: (player: Draft<PlayerState>) => createPlayer(app, { ...player, countPlays: 0 }),
    };
  },
};
