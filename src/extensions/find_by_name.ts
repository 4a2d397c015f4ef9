import { prepareToSearch } from '#/extensions/string';

type Named = Readonly<{ name: string }>;

/** Keyboards write other dashes and quotation marks than covers do. */
export const prepareToFind = (text: string): string =>
  prepareToSearch(text.replace(/['"`´ʼ′″‚„…\p{Pd}\p{Pi}\p{Pf}]/gu, ''));

/** Typing is answered at every letter, also in a collection of thousands on a slow phone. */
const prepared = new WeakMap<Named, string>();

export function nameToSearch(item: Named): string {
  const known = prepared.get(item);
  if (known !== undefined) return known;
  const name = prepareToFind(item.name);
  prepared.set(item, name);
  return name;
}

/** The items whose name contains the text, in their own order. Capitals and accents make no difference. */
export function findByName<Item extends Named>(
  items: readonly Item[],
  text: string,
): readonly Item[] {
  const searched = prepareToFind(text);
  return searched === '' ? items : items.filter(item => nameToSearch(item).includes(searched));
}
