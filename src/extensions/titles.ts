import { prepareToSort } from '#/extensions/string';

type Named = Readonly<{ name: string }>;

/** A collection of thousands is sorted again and again. */
const titles = new WeakMap<Named, string>();

/** What a game stands under: "The Castles" under C. */
export function titleToSort(game: Named): string {
  const known = titles.get(game);
  if (known !== undefined) return known;
  const title = prepareToSort(game.name).toLowerCase();
  titles.set(game, title);
  return title;
}

/** The order of games, in every list of them. */
export function byTitle(a: Named, b: Named): number {
  const title = titleToSort(a);
  const other = titleToSort(b);
  return title < other ? -1 : Number(title > other);
}
