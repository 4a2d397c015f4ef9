import { createAction } from '@reduxjs/toolkit';
import type {
  BoardGameFile,
  BoardGameFilePages,
  BoardGameFiles,
} from '#/models/bgg_board_game/board_game_files';
import type { BoardGameConfigLanguage } from '#/models/bgg_board_game/board_game_media';
import { sliceReducer } from '#/store/slice_reducer';

/** The files that BGG offers for a game. null stands for what has not been loaded. */
export type FilesState = Readonly<{
  files: BoardGameFiles | null;
  currentBoardGameFile: BoardGameFile | null;
  filePages: BoardGameFilePages | null;
  /** What the list is narrowed to. */
  language: BoardGameConfigLanguage | null;
}>;

export const FilesState = {
  init: (): FilesState => ({
    files: null,
    currentBoardGameFile: null,
    filePages: null,
    language: null,
  }),
};

export const ClearFilesAction = createAction('ClearFilesAction');
export const LoadFilesAction = createAction<BoardGameFiles>('LoadFilesAction');
export const LoadCurrentLanguageFilesAction = createAction<BoardGameConfigLanguage>(
  'LoadCurrentLanguageFilesAction',
);
export const ClearCurrentLanguageFilesAction = createAction('ClearCurrentLanguageFilesAction');
export const LoadCurrentBoardGameFileAction = createAction<BoardGameFile>(
  'LoadCurrentBoardGameFileAction',
);
export const ClearCurrentBoardGameFileAction = createAction('ClearCurrentBoardGameFileAction');
export const LoadCurrentBoardGameFilePagesAction = createAction<BoardGameFilePages>(
  'LoadCurrentBoardGameFilePagesAction',
);

export const filesStateReducer = sliceReducer(FilesState.init, slice =>
  slice
    .on(ClearFilesAction, FilesState.init)
    .set(LoadFilesAction, 'files')
    .set(LoadCurrentLanguageFilesAction, 'language')
    .on(ClearCurrentLanguageFilesAction, state => ({ ...state, language: null }))
    .set(LoadCurrentBoardGameFileAction, 'currentBoardGameFile')
    .on(ClearCurrentBoardGameFileAction, state => ({
      ...state,
      currentBoardGameFile: null,
      filePages: null,
    }))
    .set(LoadCurrentBoardGameFilePagesAction, 'filePages'),
);
