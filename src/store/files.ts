import type { BoardGameFile, BoardGameFilePages } from '#/models/bgg_board_game/board_game_files';
import { defineSlice } from '#/store/define_slice';

/** What BGG offers under one entry of a game's files. null stands for what has not been loaded. */
type FilesState = Readonly<{
  currentBoardGameFile: BoardGameFile | null;
  filePages: BoardGameFilePages | null;
}>;

const FilesState = {
  init: (): FilesState => ({ currentBoardGameFile: null, filePages: null }),
};

const slice = defineSlice(FilesState.init);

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
