import { Parser } from 'htmlparser2';

export type XmlElement = Readonly<{
  name: string;
  attributes: Readonly<Record<string, string>>;
  /** Elements and texts in the order of the document. */
  children: readonly (XmlElement | string)[];
}>;

type OpenElement = XmlElement & Readonly<{ children: (XmlElement | string)[] }>;

/**
 * The document, whose one child is the root element. Values stay texts: a game may be called "007".
 * Odd characters in what users have written do no harm, but an answer that broke off raises an
 * error, and so does a page of the site: a part of a collection must not be taken for all of it.
 */
export function parseXml(text: string): XmlElement {
  const document: OpenElement = { name: '', attributes: {}, children: [] };
  const open = [document];
  const parser = new Parser(
    {
      onopentag(name, attributes) {
        const element: OpenElement = { name, attributes, children: [] };
        open.at(-1)?.children.push(element);
        open.push(element);
      },
      onclosetag() {
        open.pop();
      },
      ontext(part) {
        open.at(-1)?.children.push(part);
      },
    },
    { xmlMode: true },
  );
  parser.write(text);
  const root = document.children.find(child => typeof child !== 'string');
  if (open.length > 1 || !root || root.name === 'html') throw new Error('This is no whole XML');
  return document;
}

/** All elements of that name inside the element, at any depth. */
export function descendants(element: XmlElement, name: string): readonly XmlElement[] {
  const found: XmlElement[] = [];
  const search = ({ children }: XmlElement) => {
    for (const child of children) {
      if (typeof child === 'string') continue;
      if (child.name === name) found.push(child);
      search(child);
    }
  };
  search(element);
  return found;
}

/** All text inside the element. XML knows one kind of line break, whatever a form has sent. */
export const textOf = (element: XmlElement): string =>
  element.children
    .map(child => (typeof child === 'string' ? child : textOf(child)))
    .join('')
    .replace(/\r\n?/g, '\n');
