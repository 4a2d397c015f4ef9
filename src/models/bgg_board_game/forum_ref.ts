export type ForumListItemRef = Readonly<{
  id: number;
  groupId: number;
  title: string;
  description: string;
  numThreads: number;
}>;

/** The forums of a game. */
export type ForumListRef = Readonly<{ items: readonly ForumListItemRef[] }>;

export type ThreadListItemRef = Readonly<{
  id: number;
  subject: string;
  author: string;
  numArticles: number;
  lastPostDate: string | null;
}>;

/** The threads of a forum. */
export type ThreadListRef = Readonly<{ items: readonly ThreadListItemRef[] }>;

export type ArticleListItemRef = Readonly<{
  id: number;
  link: string;
  subject: string;
  /** HTML written by BGG's users: sanitise it before showing it. */
  body: string;
  username: string;
  numEdits: number;
  postDate: string | null;
}>;

/** The posts of a thread. */
export type ArticleListRef = Readonly<{ items: readonly ArticleListItemRef[] }>;
