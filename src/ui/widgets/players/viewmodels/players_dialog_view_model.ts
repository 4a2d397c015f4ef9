import type { App } from '#/app/app';
import { byName } from '#/extensions/list';
import { reload } from '#/lists/reload';
import { PlayerState } from '#/models/player_state';
import type { Draft } from '#/models/repository/record';
import { createPlayer } from '#/modules/new_player';
import type { AppState } from '#/store/app_state';
import { LoadPlayersOnDialogAction } from '#/store/players_on_dialog';

/** The people to choose from, without the anonymous player and the automa. */
export const PlayersDialogViewModel = {
  select: ({ playersOnDialog }: AppState) => ({ items: playersOnDialog.players }),

  operations: (app: App) => ({
    load: () =>
      reload(
        app,
        async () =>
          (await app.repository.playersService.getPlayers())
            .map(PlayerState.fromRepository)
            .sort(byName),
        LoadPlayersOnDialogAction,
      ),
    create: (player: Draft<PlayerState>) => createPlayer(app, player),
  }),
};
