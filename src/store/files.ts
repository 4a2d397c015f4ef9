/*
 * Holds one file entry and a set of file pages for it, each loaded by its own action. The entry
 * goes first, since loading it drops the pages.
 */
import type { BoardGameFile, BoardGameFilePages } from '#/models/bgg_board_game/board_game_files';
import { defineSlice } from '#/store/define_slice';

/** BGG's entries for the files of a game; null until they are loaded. */
type FilesState = Readonly<{
  currentBoardGameFile: BoardGameFile | null;
  filePages: BoardGameFilePages | null;
}>;

const FilesState = {
  init: (): FilesState => ({ currentBoardGameFile: null, filePages: null }),
};

const slice = defineSlice(FilesState.init);

/**
 * Starts again from init(), so pages of the entry shown before are gone until filePages is loaded
 * anew.
 */
export const LoadCurrentBoardGameFileAction = slice.on(
  'LoadCurrentBoardGameFileAction',
  (_, currentBoardGameFile: BoardGameFile) => ({
    ...FilesState.init(),
    currentBoardGameFile,
  }),
);
export const LoadCurrentBoardGameFilePagesAction = slice.set(
  'LoadCurrentBoardGameFilePagesAction',
  'filePages',
);

export const filesStateReducer = slice.reducer;
