/*
 * Loads the hotness list of BGG into the store, from where select hands it to the page.
 */
import type { App } from '#/app/app';
import { askBgg, askOnce, type Problem } from '#/lists/ask_bgg';
import { HotnessState } from '#/models/hotness_state';
import type { AppState } from '#/store/app_state';
import { Answer, LoadExploreHotnessAction } from '#/store/explore';

/** The games that everybody on BGG looks at. */
export const HotnessContainerViewModel = {
  select: ({ explore }: AppState) => ({ hotness: explore.hotness }),

  operations: (app: App) => ({
    // There is one list for everybody, so the key is fixed, and calls made during a request share
    // it.
    loadHotness: (): Promise<Problem> =>
      askOnce(app, 'hotness', () =>
        askBgg(app, app.bgg.getHotness, games =>
          LoadExploreHotnessAction(Answer.of(games.map(HotnessState.fromHotRef))),
        ),
      ),
  }),
};
