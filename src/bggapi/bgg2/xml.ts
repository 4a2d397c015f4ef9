import { XMLParser } from 'fast-xml-parser';

export type XmlElement = Readonly<{
  name: string;
  attributes: Readonly<Record<string, string>>;
  /** Elements and texts in the order of the document. */
  children: readonly (XmlElement | string)[];
}>;

/** Values stay texts: a game may be called "007", and a player "1e3". */
const parser = new XMLParser({
  preserveOrder: true,
  ignoreAttributes: false,
  attributeNamePrefix: '',
  parseTagValue: false,
  parseAttributeValue: false,
  trimValues: false,
  ignoreDeclaration: true,
  // Without it numeric references such as "&#233;" stay as they are written.
  htmlEntities: true,
});

/** What the parser makes of an element: its children under its name, its attributes beside them. */
type Node = Readonly<Record<string, readonly Node[] | string | Record<string, string>>>;

/**
 * The document, whose one child is the root element. Raises an error for a text that is not
 * well-formed.
 */
export const parseXml = (text: string): XmlElement => ({
  name: '',
  attributes: {},
  children: (parser.parse(text, true) as readonly Node[]).flatMap(toChild),
});

function toChild(node: Node): readonly (XmlElement | string)[] {
  const name = Object.keys(node).find(key => key !== ':@');
  if (name === undefined) return [];
  if (name === '#text') return [String(node[name])];
  return [
    {
      name,
      attributes: (node[':@'] ?? {}) as Record<string, string>,
      children: (node[name] as readonly Node[]).flatMap(toChild),
    },
  ];
}

/** All elements of that name inside the element, at any depth. */
export function descendants(element: XmlElement, name: string): readonly XmlElement[] {
  return element.children.flatMap(child => {
    if (typeof child === 'string') return [];
    const inner = descendants(child, name);
    return child.name === name ? [child, ...inner] : inner;
  });
}

/** All text inside the element. */
export const textOf = (element: XmlElement): string =>
  element.children.map(child => (typeof child === 'string' ? child : textOf(child))).join('');
