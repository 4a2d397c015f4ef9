import { createAction } from '@reduxjs/toolkit';
import type {
  ArticleListRef,
  ForumListItemRef,
  ThreadListItemRef,
} from '#/models/bgg_board_game/forum_ref';
import { sliceReducer } from '#/store/slice_reducer';

/** A game's forums on BGG, from the list down to one thread. null stands for what is loading. */
export type ForumState = Readonly<{
  forums: readonly ForumListItemRef[] | null;
  currentForum: ForumListItemRef | null;
  threads: readonly ThreadListItemRef[] | null;
  currentThread: ThreadListItemRef | null;
  articles: ArticleListRef | null;
}>;

export const ForumState = {
  init: (): ForumState => ({
    forums: null,
    currentForum: null,
    threads: null,
    currentThread: null,
    articles: null,
  }),
};

export const ClearForumListAction = createAction('ClearForumListAction');
export const LoadForumListAction = createAction<readonly ForumListItemRef[]>('LoadForumListAction');
export const LoadCurrentForumAction = createAction<ForumListItemRef>('LoadCurrentForumAction');
export const ClearThreadListAction = createAction('ClearThreadListAction');
export const LoadThreadListAction =
  createAction<readonly ThreadListItemRef[]>('LoadThreadListAction');
export const LoadCurrentThreadAction = createAction<ThreadListItemRef>('LoadCurrentThreadAction');
export const ClearArticleListAction = createAction('ClearArticleListAction');
export const LoadArticleListAction = createAction<ArticleListRef>('LoadArticleListAction');

export const forumStateReducer = sliceReducer(ForumState.init, slice =>
  slice
    .on(ClearForumListAction, ForumState.init)
    .set(LoadForumListAction, 'forums')
    .set(LoadCurrentForumAction, 'currentForum')
    .on(ClearThreadListAction, ({ forums, currentForum }) => ({
      ...ForumState.init(),
      forums,
      currentForum,
    }))
    .set(LoadThreadListAction, 'threads')
    .set(LoadCurrentThreadAction, 'currentThread')
    .on(ClearArticleListAction, state => ({ ...state, articles: null }))
    .set(LoadArticleListAction, 'articles'),
);
