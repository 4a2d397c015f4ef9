import { dayBefore } from './accounts';
import { conversations } from './forum_texts';
import type { World } from './world';

/** A forum's id is its game's with one digit after it, a thread's is its forum's with two. */
export function forumsOf(world: World, gameId: number) {
  if (!world.games.has(gameId)) return [];
  return [
    { title: 'Rules', description: 'Post <b>any</b> rules questions &amp; answers here.' },
    { title: 'Sessions', description: 'Post your session reports here.' },
    { title: 'Variants', description: 'Post your own rules here.' },
  ].map((forum, i) => ({ id: gameId * 10 + i, ...forum, numthreads: threadCounts[i] ?? 0 }));
}

const threadCounts = [12, 3, 0];

const authors = ['nora', 'alexwood', 'old_hatter'];
const authorOf = (place: number) => authors[place % authors.length] ?? '';

/** The last two digits of a thread's id are its place in the forum. */
export const conversationOf = (threadId: number) =>
  conversations[(threadId % 100) % conversations.length] ?? conversations[0];

export function threadsOf(forumId: number) {
  return Array.from({ length: threadCounts[forumId % 10] ?? 0 }, (_, i) => {
    const { subject, posts } = conversationOf(i);
    const lastPost = new Date(`${dayBefore(i * 9)}T18:30:00Z`);
    return {
      id: forumId * 100 + i,
      subject,
      author: authorOf(i),
      numarticles: posts.length,
      lastpostdate: lastPost.toUTCString().replace('GMT', '+0000'),
    };
  });
}

export function articlesOf(threadId: number) {
  const { subject, posts } = conversationOf(threadId);
  return posts.map((body, i) => ({
    id: threadId * 10 + i,
    username: authorOf(threadId + i),
    link: `https://boardgamegeek.com/thread/${threadId}/article/${threadId * 10 + i}`,
    postdate: `${dayBefore(30 - i)}T18:30:00-05:00`,
    editdate: `${dayBefore(30 - i)}T18:30:00-05:00`,
    numedits: i,
    subject: (i === 0 ? '' : 'Re: ') + subject,
    body,
  }));
}
