/*
 * Checks `format` by examples whose markers show the selection, so that one comparison covers both
 * the new text and what is selected in it.
 */
import { expect, test } from 'vitest';
import { format, type MarkdownFormat } from './markdown_format';

/** The selection stands in square brackets, or a bar where the cursor is. */
function read(marked: string) {
  const start = marked.search(/[⟦|]/);
  // The opening bracket is counted in the closing one's position, so one is taken off: in "a
  // ⟦good⟧ game" they stand at 2 and 7, which gives 2 to 6.
  const end = marked.includes('|') ? start : marked.indexOf('⟧') - 1;
  return { text: marked.replace(/[⟦⟧|]/g, ''), start, end };
}

test.each<[MarkdownFormat, string, string]>([
  ['bold', 'a ⟦good⟧ game', 'a **⟦good⟧** game'],
  ['italic', 'a | game', 'a *|* game'],
  ['link', 'see ⟦rules⟧.', 'see [rules](⟦https://⟧).'],
  ['image', '|', '![](⟦https://⟧)'],
  ['title', 'one\ntw|o\nthree', 'one\n# tw|o\nthree'],
  ['list', 'one\nt⟦wo\nthr⟧ee', 'one\n* two\n* thr|ee'],
  ['quote', '|\none', '> |\none'],
  ['separator', 'one|', 'one\n\n---\n|'],
])('%s in %j', (name, before, after) => {
  expect(format(read(before), name)).toEqual(read(after));
});
