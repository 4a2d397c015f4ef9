import { defineSlice } from '#/store/define_slice';
import { PlayersState } from '#/store/players';

const slice = defineSlice(PlayersState.init);

export const LoadPlayersOnDialogAction = slice.set('LoadPlayersOnDialogAction', 'players');
export const LoadPlayersAnonymousOnDialogAction = slice.set(
  'LoadPlayersAnonymousOnDialogAction',
  'anonymousPlayer',
);
export const LoadPlayersAutomaOnDialogAction = slice.set(
  'LoadPlayersAutomaOnDialogAction',
  'automaPlayer',
);

/** The players to choose from in a dialog, apart from the players list below it. */
export const playersOnDialogStateReducer = slice.reducer;
