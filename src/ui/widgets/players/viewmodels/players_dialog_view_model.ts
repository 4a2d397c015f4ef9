import type { App } from '#/app/app';
import { byName } from '#/extensions/list';
import { reading } from '#/lists/reading';
import { PlayerState } from '#/models/player_state';
import type { Draft } from '#/models/repository/record';
import { createPlayer } from '#/modules/new_player';
import type { AppState } from '#/store/app_state';
import {
  LoadPlayersAnonymousOnDialogAction,
  LoadPlayersAutomaOnDialogAction,
  LoadPlayersOnDialogAction,
} from '#/store/players_on_dialog';

/** By name, and apart from them those who have none. */
export const readPlayersOnDialog = reading(
  ['Player', 'Plays', 'PlayersPlays'],
  async ({ repository }: App, show) => {
    const { playersService, countsService } = repository;
    const [rows, counts, anonymous, automa] = await Promise.all([
      playersService.getPlayers(),
      countsService.getPlaysByPlayer(),
      playersService.getAnonymousPlayer(),
      playersService.getAutomaPlayer(),
    ]);
    const players = rows.toSorted(byName).map(row => ({
      ...PlayerState.fromRepository(row),
      countPlays: counts.get(row.id)?.countPlays ?? 0,
    }));
    show(
      LoadPlayersOnDialogAction(players),
      LoadPlayersAnonymousOnDialogAction(PlayerState.fromRepository(anonymous)),
      LoadPlayersAutomaOnDialogAction(PlayerState.fromRepository(automa)),
    );
  },
);

/** The people to choose from, without the anonymous player and the automa. */
export const PlayersDialogViewModel = {
  select: ({ playersOnDialog }: AppState) => ({
    items: playersOnDialog.players,
  }),

  reads: [readPlayersOnDialog],

  operations: (app: App) => ({
    create: (player: Draft<PlayerState>) => createPlayer(app, player),
  }),
};
