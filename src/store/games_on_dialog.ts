import { createAction } from '@reduxjs/toolkit';
import type { StoredGame } from '#/models/game_state';
import { BoardGamesState } from '#/store/games';
import { sliceReducer } from '#/store/slice_reducer';

export const LoadGamesOnDialogAction =
  createAction<readonly StoredGame[]>('LoadGamesOnDialogAction');

/** The games to choose from in a dialog, apart from the collection list below it. */
export const gamesOnDialogStateReducer = sliceReducer(BoardGamesState.init, slice =>
  slice.set(LoadGamesOnDialogAction, 'games'),
);
