import { prepareToSearch } from '#/extensions/string';

type Named = Readonly<{ name: string }>;

/** Typing is answered at every letter, also in a collection of thousands on a slow phone. */
const prepared = new WeakMap<Named, string>();

export function nameToSearch(item: Named): string {
  const known = prepared.get(item);
  if (known !== undefined) return known;
  const name = prepareToSearch(item.name);
  prepared.set(item, name);
  return name;
}

/** Those whose name has the text in it, whatever the capitals and accents, in their own order. */
export function findByName<Item extends Named>(
  items: readonly Item[],
  text: string,
): readonly Item[] {
  const searched = prepareToSearch(text);
  return searched === '' ? items : items.filter(item => nameToSearch(item).includes(searched));
}
