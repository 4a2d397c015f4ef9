import { findByName, nameToSearch, prepareToFind } from '#/extensions/find_by_name';
import type { StoredGame } from '#/models/game_state';

type Named = Readonly<{ name: string }>;

/** How much a name looks like the one that is meant: 0 is the name itself, 4 something else. */
function distance(item: Named, searched: string): number {
  const name = nameToSearch(item);
  if (name === searched) return 0;
  if (name.startsWith(searched)) return 1;
  if (name.includes(` ${searched}`)) return 2;
  return name.includes(searched) ? 3 : 4;
}

/** The likeliest first; those that are as likely keep their order. */
export function sortByMatch<Item extends Named>(items: readonly Item[], text: string): Item[] {
  const searched = prepareToFind(text);
  return items
    .map(item => ({ item, distance: distance(item, searched) }))
    .sort((a, b) => a.distance - b.distance)
    .map(({ item }) => item);
}

/** The games whose name contains the text, the likeliest first. */
export const findGames = <Game extends Named>(
  games: readonly Game[],
  text: string,
): readonly Game[] =>
  prepareToFind(text) === '' ? games : sortByMatch(findByName(games, text), text);

/**
 * Offers the games of `part` first, such as those of tonight. A game that it lacks is searched in all games.
 */
export function findGamesInPart<Game extends Named>(
  part: readonly Game[],
  all: readonly Game[],
  text: string,
): Readonly<{ games: readonly Game[]; inPart: boolean }> {
  const games = findGames(part, text);
  return games.length > 0
    ? { games, inPart: true }
    : { games: findGames(all, text), inPart: false };
}

/** The latest first. */
export const lastPlayedGames = (games: readonly StoredGame[], count: number): StoredGame[] =>
  games
    .filter(({ lastPlay }) => lastPlay !== null)
    .sort(
      ({ lastPlay: a }, { lastPlay: b }) =>
        Number((a ?? '') < (b ?? '')) - Number((a ?? '') > (b ?? '')),
    )
    .slice(0, count);
