/*
 * Supplies the forum screens with state and operations. The loaders ask BGG and hand askBgg the
 * action that carries the answer to the store, from where select brings it back to the screens.
 */
import type { App } from '#/app/app';
import { toColor } from '#/extensions/string';
import { askBgg, type Problem } from '#/lists/ask_bgg';
import type { ThreadListItemRef } from '#/models/bgg_board_game/forum_ref';
import type { AppState } from '#/store/app_state';
import { LoadArticleListAction, LoadThreadListAction } from '#/store/forum';

/** A forum of a game, or one thread of it. */
export const ForumShowContainerViewModel = {
  // A missing colour ends as undefined, so a screen can fall back with ??. The AI flag needs both
  // the rule and the user's consent.
  select: ({ forum, currentGame, rules, preferences }: AppState) => ({
    ...forum,
    gameColor: toColor(currentGame.currentGame?.dominantColor ?? null) ?? undefined,
    useAI: rules.useAI && !preferences.noShowAIApps,
  }),

  operations: (app: App) => ({
    loadThreads: (forumId: number): Promise<Problem> =>
      askBgg(
        app,
        () => app.bgg.getThreadList(forumId),
        ({ items }) => LoadThreadListAction(items),
      ),

    loadArticles: (threadId: number): Promise<Problem> =>
      askBgg(app, () => app.bgg.getArticleList(threadId), LoadArticleListAction),

    selectThread: (thread: ThreadListItemRef) =>
      void app.navigator.push('/forums-articles', thread),
  }),
};
