import { createAction } from '@reduxjs/toolkit';
import type { GameState } from '#/models/game_state';
import { BoardGamesState } from '#/store/games';
import { sliceReducer } from '#/store/slice_reducer';

export const LoadGamesOnDialogAction =
  createAction<readonly GameState[]>('LoadGamesOnDialogAction');
export const LoadFilteredGamesOnDialogAction = createAction<readonly GameState[]>(
  'LoadFilteredGamesOnDialogAction',
);
export const LoadingGamesOnDialogAction = createAction<boolean>('LoadingGamesOnDialogAction');

/** The games to choose from in a dialog, apart from the collection list below it. */
const init = (): BoardGamesState<GameState> => BoardGamesState.init();

export const gamesOnDialogStateReducer = sliceReducer(init, slice =>
  slice
    .set(LoadGamesOnDialogAction, 'games', 'filteredGames')
    .set(LoadFilteredGamesOnDialogAction, 'filteredGames')
    .set(LoadingGamesOnDialogAction, 'loading'),
);
