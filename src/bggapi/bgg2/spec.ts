import { descendants, textOf, type XmlElement } from '#/bggapi/bgg2/xml';
import { toInteger } from '#/extensions/int';

/**
 * Reads one kind of record. BGG leaves out whatever it does not know and writes "N/A" or
 * "Not Ranked" for missing numbers, so what the functions below cannot find or read is null.
 */
export type XmlObjectSpec<T> = Readonly<{ decode: (element: XmlElement) => T }>;

/** The first element of that name inside, at any depth. */
export function readElement(element: XmlElement, name: string): XmlElement | null {
  for (const child of element.children) {
    if (typeof child === 'string') continue;
    const found = child.name === name ? child : readElement(child, name);
    if (found) return found;
  }
  return null;
}

/** The text of the first element of that name, "" without one. */
export function readString(element: XmlElement, name: string): string {
  const found = readElement(element, name);
  return found ? textOf(found) : '';
}

export const readInt = (element: XmlElement, name: string): number | null =>
  toInteger(readString(element, name));

/** An empty attribute says as little as a missing one. */
export const readAtributeString = (element: XmlElement | null, name: string): string | null =>
  element?.attributes[name] || null;

export const readIntAttribute = (element: XmlElement | null, name: string): number | null =>
  toInteger(element?.attributes[name]);

export const readDoubleAttribute = (element: XmlElement | null, name: string): number | null =>
  toDouble(element?.attributes[name]);

export const readAtributeBoolByNumber = (element: XmlElement, name: string): boolean =>
  readIntAttribute(element, name) === 1;

// BGG writes most single values as <minplayers value="2"/>.

export const readStringValue = (element: XmlElement, name: string): string =>
  readElement(element, name)?.attributes.value ?? '';

export const readIntValue = (element: XmlElement, name: string): number | null =>
  readIntAttribute(readElement(element, name), 'value');

export const readDoubleValue = (element: XmlElement, name: string): number | null =>
  readDoubleAttribute(readElement(element, name), 'value');

/** The name that BGG shows, and not one of its translations. */
export function readPrimaryString(element: XmlElement): string {
  const names = descendants(element, 'name');
  const primary = names.find(name => name.attributes.type === 'primary') ?? names[0];
  return primary?.attributes.value ?? '';
}

/** The place among all board games, not one in a category such as "wargames". */
export function readRankBoardgame(element: XmlElement): number | null {
  const ranks = descendants(element, 'rank');
  return readIntAttribute(
    ranks.find(rank => rank.attributes.name === 'boardgame') ?? null,
    'value',
  );
}

export const readList = <T>(
  element: XmlElement,
  name: string,
  spec: XmlObjectSpec<T>,
): readonly T[] => descendants(element, name).map(spec.decode);

const toDouble = (text: string | undefined): number | null =>
  /^\s*[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?\s*$/i.test(text ?? '') ? Number(text) : null;
