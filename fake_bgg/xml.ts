type Attributes = Readonly<Record<string, string | number>>;

/** One element, with other elements or escaped text inside. */
export function tag(name: string, attributes: Attributes, ...content: readonly string[]): string {
  const written = Object.entries(attributes).map(([key, value]) => ` ${key}="${text(value)}"`);
  const start = `<${name}${written.join('')}`;
  return content.length > 0 ? `${start}>${content.join('')}</${name}>` : `${start}/>`;
}

/** The many elements that hold nothing but an attribute "value". */
export const value = (name: string, content: string | number) => tag(name, { value: content });

export const text = (content: string | number) =>
  String(content)
    .replace(/&/g, '&amp;')
    .replace(/</g, '&lt;')
    .replace(/>/g, '&gt;')
    .replace(/"/g, '&quot;')
    .replace(/\n/g, '&#10;');
