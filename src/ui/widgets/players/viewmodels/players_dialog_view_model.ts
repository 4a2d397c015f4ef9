import type { App } from '#/app/app';
import { byName } from '#/extensions/list';
import { updateLastPlays } from '#/lists/plays';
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
      countPlays: counts.get(row.id) ?? 0,
    }));
    show(
      LoadPlayersOnDialogAction(players),
      LoadPlayersAnonymousOnDialogAction(PlayerState.fromRepository(anonymous)),
      LoadPlayersAutomaOnDialogAction(PlayerState.fromRepository(automa)),
    );
  },
);

/**
 * The players of the last play with their present data. The anonymous player and the automa may be among
 * them.
 */
export function getLastPlayers({ playersOnDialog, dashboard }: AppState): readonly PlayerState[] {
  const { players, anonymousPlayer, automaPlayer } = playersOnDialog;
  const all = [...(players ?? []), anonymousPlayer, automaPlayer];
  // The very last play may be the one whose players are about to be chosen.
  const lastPlay = dashboard.plays.find(play => play.players.length > 0);
  return (lastPlay?.players ?? []).flatMap(
    ({ player }) => all.find(each => each?.id === player.id) ?? [],
  );
}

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

/** The same for any number of them, with those of the last play. */
export const PlayersMultiSelectViewModel = {
  ...PlayersDialogViewModel,
  select: (state: AppState) => ({
    ...PlayersDialogViewModel.select(state),
    lastPlayers: getLastPlayers(state).filter(
      ({ isAnonymous, isAutoma }) => !isAnonymous && !isAutoma,
    ),
  }),
  reads: [updateLastPlays, readPlayersOnDialog],
};
