/*
 * Keeps the rankings of BGG by category and shows the one of the chosen category.
 */
import type { App } from '#/app/app';
import { askBgg, askOnce, type Problem } from '#/lists/ask_bgg';
import type { BGGRankingGames } from '#/models/enumerations';
import { sendBGGRankingGames } from '#/modules/analytics';
import type { AppState } from '#/store/app_state';
import {
  Answer,
  LoadExploreBGGRankingGamesAction,
  LoadExploreRankingAction,
} from '#/store/explore';

/** The best-rated games of BGG, all together or of one category. */
export const RankingContainerViewModel = {
  select: ({ explore: { bggRankingGames, ranking } }: AppState) => ({
    bggRankingGames,
    ranking: ranking[bggRankingGames] ?? null,
  }),

  operations: (app: App) => ({
    // The answer is filed under the category it was asked for. If 'ALL' arrives after the switch
    // to 'WARGAMES', it does not replace what shows.
    loadRanking(of: BGGRankingGames): Promise<Problem> {
      return askOnce(app, `ranking ${of}`, () =>
        askBgg(
          app,
          () => app.bgg.getRanking(of),
          games => LoadExploreRankingAction({ of, answer: Answer.of(games) }),
        ),
      );
    },

    // Asks BGG for nothing: if the category has no ranking yet, select gives null until
    // loadRanking has stored one.
    selectCategory(category: BGGRankingGames): void {
      app.store.dispatch(LoadExploreBGGRankingGamesAction(category));
      sendBGGRankingGames(app.platform.analytics, category);
    },
  }),
};
