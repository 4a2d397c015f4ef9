/*
 * Hands the chosen file entry and its pages to the screen and loads those pages from BGG.
 */
import type { App } from '#/app/app';
import { toColor } from '#/extensions/string';
import { askBgg, type Problem } from '#/lists/ask_bgg';
import type { AppState } from '#/store/app_state';
import { LoadCurrentBoardGameFilePagesAction } from '#/store/files';

export const FilesShowContainerViewModel = {
  // A missing color is passed on as undefined, so that Screen treats its `color` as not given.
  select: ({ files, currentGame }: AppState) => ({
    ...files,
    gameColor: toColor(currentGame.currentGame?.dominantColor ?? null) ?? undefined,
  }),

  operations: (app: App) => ({
    loadFilePages: (filePageId: string): Promise<Problem> =>
      askBgg(
        app,
        () => app.bgg.getBoardGameFilePages(filePageId),
        LoadCurrentBoardGameFilePagesAction,
      ),
  }),
};
