/*
 * Holds either a forum with its threads or a thread with its articles. Loading a forum or a thread
 * clears the other three fields, so the list that belongs to it must be loaded afterwards.
 */
import type {
  ArticleListRef,
  ForumListItemRef,
  ThreadListItemRef,
} from '#/models/bgg_board_game/forum_ref';
import { defineSlice } from '#/store/define_slice';

/** One forum of a game on BGG, or one thread of it. null stands for what has not been loaded. */
type ForumState = Readonly<{
  currentForum: ForumListItemRef | null;
  threads: readonly ThreadListItemRef[] | null;
  currentThread: ThreadListItemRef | null;
  articles: ArticleListRef | null;
}>;

const ForumState = {
  init: (): ForumState => ({
    currentForum: null,
    threads: null,
    currentThread: null,
    articles: null,
  }),
};

const slice = defineSlice(ForumState.init);

export const LoadCurrentForumAction = slice.on(
  'LoadCurrentForumAction',
  (_, currentForum: ForumListItemRef) => ({ ...ForumState.init(), currentForum }),
);
export const LoadThreadListAction = slice.set('LoadThreadListAction', 'threads');
/**
 * Opening a thread also sets currentForum and threads to null; whoever goes back to the forum has
 * to load both again.
 */
export const LoadCurrentThreadAction = slice.on(
  'LoadCurrentThreadAction',
  (_, currentThread: ThreadListItemRef) => ({ ...ForumState.init(), currentThread }),
);
export const LoadArticleListAction = slice.set('LoadArticleListAction', 'articles');

export const forumStateReducer = slice.reducer;
