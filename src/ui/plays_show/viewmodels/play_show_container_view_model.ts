import type { App } from '#/app/app';
import type { AppState } from '#/store/app_state';
import { playResults } from '#/ui/plays_show/viewmodels/play_results';

export const PlayShowContainerViewModel = {
  select: ({ currentPlay }: AppState) => ({ play: currentPlay.play }),

  operations: (app: App) => ({ ...playResults(app) }),
};

export type PlayShowModel = ReturnType<typeof PlayShowContainerViewModel.select> &
  ReturnType<typeof PlayShowContainerViewModel.operations>;
