/*
 * Renders a ranking as an HTML table, either of all games or of one family. It collects the places
 * that games hold, then writes a row for each place up to the last, filling the gaps. An unknown
 * category gives a table without rows.
 */
import { families } from './games';
import { gamePath, type World } from './world';
import { tag, text } from './xml';

/** The first hundred places. A place without a game has no link, or one to a withdrawn game. */
export function rankingPage(world: World, category: string | null): string {
  const family = families.find(({ path }) => path === category);
  const ranked = [...world.games.values()].flatMap(game => {
    const place = category === null ? game.rank : game.familyRank;
    const isListed = category === null || game.family === family?.name;
    return place !== null && isListed ? [[place, gamePath(game)] as const] : [];
  });
  const paths = new Map(ranked);
  // The zero keeps an empty ranking from yielding minus infinity.
  const last = Math.min(100, Math.max(0, ...paths.keys()));
  // The gaps at 4, 5 and 6 have the indexes 3, 4 and 5, so they show these three cases in turn.
  const withoutGame = [null, '/boardgame/soon/to-be-announced', '/boardgame/999999/withdrawn'];
  const rows = Array.from({ length: last }, (_, i) =>
    row(i + 1, paths.get(i + 1) ?? withoutGame[i % withoutGame.length] ?? null),
  );
  const heading = tag('h1', {}, text(family?.title ?? 'Board games'));
  return `<!doctype html><html><body>${heading}${tag('table', { id: 'collectionitems' }, ...rows)}</body></html>`;
}

const row = (place: number, href: string | null) =>
  tag(
    'tr',
    {},
    tag('td', { class: 'collection_rank' }, text(place)),
    tag('td', { class: 'collection_thumbnail' }, tag('a', href === null ? {} : { href }, 'Cover')),
  );
