/** A text and the part of it that is selected. */
export type Selection = Readonly<{ text: string; start: number; end: number }>;

/** The text that replaces the selection; its middle part is selected afterwards. */
type Change = (selected: string) => readonly [before: string, middle: string, after: string];

const around =
  (mark: string): Change =>
  selected => [mark, selected, mark];

const inline = {
  bold: around('**'),
  italic: around('*'),
  strikethrough: around('~~'),
  code: around('`'),
  // The address is there to be written over.
  link: selected => [`[${selected}](`, 'https://', ')'],
  image: selected => [`![${selected}](`, 'https://', ')'],
  // Right below a text it would make a heading of it.
  separator: selected => [`${selected}\n\n---\n`, '', ''],
} as const satisfies Record<string, Change>;

/** They stand before each line. */
const lineMarks = { title: '# ', list: '* ', quote: '> ' } as const;

export type MarkdownFormat = keyof typeof inline | keyof typeof lineMarks;

/** Writes Markdown around the selection, or where the cursor stands. */
export function format({ text, start, end }: Selection, name: MarkdownFormat): Selection {
  if (name in lineMarks) return markLines({ text, start, end }, name as keyof typeof lineMarks);
  const [before, middle, after] = inline[name as keyof typeof inline](text.slice(start, end));
  const newStart = start + before.length;
  return {
    text: text.slice(0, start) + before + middle + after + text.slice(end),
    start: newStart,
    end: newStart + middle.length,
  };
}

function markLines({ text, start, end }: Selection, name: keyof typeof lineMarks): Selection {
  const mark = lineMarks[name];
  const lineStart = text.slice(0, start).lastIndexOf('\n') + 1;
  const head =
    text.slice(0, lineStart) + mark + text.slice(lineStart, end).replaceAll('\n', `\n${mark}`);
  return { text: head + text.slice(end), start: head.length, end: head.length };
}
