import { createAction } from '@reduxjs/toolkit';
import type { BoardGameFile, BoardGameFilePages } from '#/models/bgg_board_game/board_game_files';
import { sliceReducer } from '#/store/slice_reducer';

/** What BGG offers under one entry of a game's files. null stands for what has not been loaded. */
export type FilesState = Readonly<{
  currentBoardGameFile: BoardGameFile | null;
  filePages: BoardGameFilePages | null;
}>;

export const FilesState = {
  init: (): FilesState => ({ currentBoardGameFile: null, filePages: null }),
};

export const LoadCurrentBoardGameFileAction = createAction<BoardGameFile>(
  'LoadCurrentBoardGameFileAction',
);
export const LoadCurrentBoardGameFilePagesAction = createAction<BoardGameFilePages>(
  'LoadCurrentBoardGameFilePagesAction',
);

export const filesStateReducer = sliceReducer(FilesState.init, slice =>
  slice
    .on(LoadCurrentBoardGameFileAction, (_, currentBoardGameFile) => ({
      ...FilesState.init(),
      currentBoardGameFile,
    }))
    .set(LoadCurrentBoardGameFilePagesAction, 'filePages'),
);
