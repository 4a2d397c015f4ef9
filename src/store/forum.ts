import { createAction } from '@reduxjs/toolkit';
import type {
  ArticleListRef,
  ForumListItemRef,
  ThreadListItemRef,
} from '#/models/bgg_board_game/forum_ref';
import { sliceReducer } from '#/store/slice_reducer';

/** One forum of a game on BGG, or one thread of it. null stands for what has not been loaded. */
export type ForumState = Readonly<{
  currentForum: ForumListItemRef | null;
  threads: readonly ThreadListItemRef[] | null;
  currentThread: ThreadListItemRef | null;
  articles: ArticleListRef | null;
}>;

export const ForumState = {
  init: (): ForumState => ({
    currentForum: null,
    threads: null,
    currentThread: null,
    articles: null,
  }),
};

export const LoadCurrentForumAction = createAction<ForumListItemRef>('LoadCurrentForumAction');
export const LoadThreadListAction =
  createAction<readonly ThreadListItemRef[]>('LoadThreadListAction');
export const LoadCurrentThreadAction = createAction<ThreadListItemRef>('LoadCurrentThreadAction');
export const LoadArticleListAction = createAction<ArticleListRef>('LoadArticleListAction');

export const forumStateReducer = sliceReducer(ForumState.init, slice =>
  slice
    .on(LoadCurrentForumAction, (_, currentForum) => ({ ...ForumState.init(), currentForum }))
    .set(LoadThreadListAction, 'threads')
    .on(LoadCurrentThreadAction, (_, currentThread) => ({ ...ForumState.init(), currentThread }))
    .set(LoadArticleListAction, 'articles'),
);
