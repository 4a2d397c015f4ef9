import { defineSlice } from '#/store/define_slice';
import { BoardGamesState } from '#/store/games';

const slice = defineSlice(BoardGamesState.init);

export const LoadGamesOnDialogAction = slice.set('LoadGamesOnDialogAction', 'games');

/** The games to choose from in a dialog, apart from the collection list below it. */
export const gamesOnDialogStateReducer = slice.reducer;
