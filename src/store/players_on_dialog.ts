import { createAction } from '@reduxjs/toolkit';
import type { PlayerState } from '#/models/player_state';
import { PlayersState } from '#/store/players';
import { sliceReducer } from '#/store/slice_reducer';

export const LoadPlayersOnDialogAction = createAction<readonly PlayerState[]>(
  'LoadPlayersOnDialogAction',
);
export const LoadPlayersAnonymousOnDialogAction = createAction<PlayerState>(
  'LoadPlayersAnonymousOnDialogAction',
);
export const LoadPlayersAutomaOnDialogAction = createAction<PlayerState>(
  'LoadPlayersAutomaOnDialogAction',
);

/** The players to choose from in a dialog, apart from the players list below it. */
export const playersOnDialogStateReducer = sliceReducer(PlayersState.init, slice =>
  slice
    .set(LoadPlayersOnDialogAction, 'players')
    .set(LoadPlayersAnonymousOnDialogAction, 'anonymousPlayer')
    .set(LoadPlayersAutomaOnDialogAction, 'automaPlayer'),
);
