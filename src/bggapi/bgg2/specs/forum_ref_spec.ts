/*
 * Decodes the three levels of the forums: the forums of a game, the threads of a forum and the
 * articles of a thread. Each exported spec takes the element that wraps a list and hands its
 * entries to a private spec for one of them. A wrapper without entries gives empty `items`, and
 * missing numbers and texts become 0 and "".
 */
import {
  readAtributeString,
  readIntAttribute,
  readList,
  readString,
  type XmlObjectSpec,
} from '#/bggapi/bgg2/spec';
import type {
  ArticleListItemRef,
  ArticleListRef,
  ForumListItemRef,
  ForumListRef,
  ThreadListItemRef,
  ThreadListRef,
} from '#/models/bgg_board_game/forum_ref';

const ForumListItemRefSpec: XmlObjectSpec<ForumListItemRef> = {
  decode: forum => ({
    id: readIntAttribute(forum, 'id') ?? 0,
    groupId: readIntAttribute(forum, 'groupid') ?? 0,
    title: readAtributeString(forum, 'title') ?? '',
    description: readAtributeString(forum, 'description') ?? '',
    numThreads: readIntAttribute(forum, 'numthreads') ?? 0,
  }),
};

export const ForumListRefSpec: XmlObjectSpec<ForumListRef> = {
  decode: forums => ({ items: readList(forums, 'forum', ForumListItemRefSpec) }),
};

/**
 * `lastPostDate` has no default: null means that no date was given, and a date stays the text that
 * was sent.
 */
const ThreadListItemRefSpec: XmlObjectSpec<ThreadListItemRef> = {
  decode: thread => ({
    id: readIntAttribute(thread, 'id') ?? 0,
    subject: readAtributeString(thread, 'subject') ?? '',
    author: readAtributeString(thread, 'author') ?? '',
    numArticles: readIntAttribute(thread, 'numarticles') ?? 0,
    lastPostDate: readAtributeString(thread, 'lastpostdate'),
  }),
};

export const ThreadListRefSpec: XmlObjectSpec<ThreadListRef> = {
  decode: threads => ({ items: readList(threads, 'thread', ThreadListItemRefSpec) }),
};

/**
 * Subject and body are elements inside the article, hence `readString`, while the other fields are
 * attributes.
 */
const ArticleListItemRefSpec: XmlObjectSpec<ArticleListItemRef> = {
  decode: article => ({
    id: readIntAttribute(article, 'id') ?? 0,
    link: readAtributeString(article, 'link') ?? '',
    subject: readString(article, 'subject'),
    body: readString(article, 'body'),
    username: readAtributeString(article, 'username') ?? '',
    numEdits: readIntAttribute(article, 'numedits') ?? 0,
    postDate: readAtributeString(article, 'postdate'),
  }),
};

export const ArticleListRefSpec: XmlObjectSpec<ArticleListRef> = {
  decode: thread => ({ items: readList(thread, 'article', ArticleListItemRefSpec) }),
};
