import { dayBefore } from './accounts';
import type { World } from './world';

/** A forum's id is its game's with one digit after it, a thread's is its forum's with two. */
export function forumsOf(world: World, gameId: number) {
  if (!world.games.has(gameId)) return [];
  return [
    { title: 'Rules', description: 'Post any rules questions you have here.', threads: 12 },
    { title: 'Sessions', description: 'Post your session reports here.', threads: 3 },
    { title: 'Variants', description: 'Post your own rules here.', threads: 0 },
  ].map((forum, i) => ({ id: gameId * 10 + i, ...forum }));
}

const authors = ['nora', 'alexwood', 'old_hatter'];
const subjects = [
  'What if two players tie?',
  'Our best evening so far',
  'Can I place it sideways?',
];

/** The last two digits of a thread's id are its place in the forum. */
export const subjectOf = (threadId: number) => subjects[(threadId % 100) % subjects.length] ?? '';

export function threadsOf(forumId: number) {
  const count = [12, 3, 0][forumId % 10] ?? 0;
  return Array.from({ length: count }, (_, i) => ({
    id: forumId * 100 + i,
    subject: subjectOf(i),
    author: authors[i % authors.length] ?? '',
    articles: bodies.length,
    lastpostdate: `${dayBefore(i * 9)}T18:30:00-05:00`,
  }));
}

/** Some writers try more than words. */
const bodies = [
  'The rules say <b>nothing</b> about it.<br/><br/>We let the tied players share the win.',
  '<script>document.title = "taken over"</script><img src="x" onerror="document.title = \'taken over\'"/>Try <a href="javascript:document.title = \'taken over\'">this link</a>.',
  'See the <a href="/boardgame/2/answers">other game</a> or <a href="https://example.org/rules">this page</a>.',
];

export function articlesOf(threadId: number) {
  return bodies.map((body, i) => ({
    id: threadId * 10 + i,
    username: authors[i % authors.length] ?? '',
    link: `https://boardgamegeek.com/thread/${threadId}/article/${threadId * 10 + i}`,
    postdate: `${dayBefore(30 - i)}T18:30:00-05:00`,
    editdate: `${dayBefore(30 - i)}T18:30:00-05:00`,
    numedits: i,
    subject: (i === 0 ? '' : 'Re: ') + subjectOf(threadId),
    body,
  }));
}
