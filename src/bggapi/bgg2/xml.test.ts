/*
 * Checks that `parseXml` keeps what users write, odd characters included, and refuses an answer
 * that is not one whole document.
 */
import { expect, test } from 'vitest';
import { descendants, parseXml, textOf } from '#/bggapi/bgg2/xml';

test.each([
  ['escaped and numbered characters', 'Caf&#233; &amp; &lt;b&gt; &#x1F3B2;', 'Café & <b> 🎲'],
  ['a character that XML forbids', 'Won\v again', 'Won\v again'],
  ['line breaks of a form', 'Ana 12\r\nBo &#13;&#10;', 'Ana 12\nBo \n'],
  ['a name that XML does not know', 'Tom &mdash; Ana', 'Tom &mdash; Ana'],
  ['plain text that looks like marks', '<![CDATA[a < b]]>', 'a < b'],
])('what users write may hold %s', (_, written, expected) => {
  // The text stands both in an attribute and between tags. Only the latter is compared; the
  // attribute has to get through the parser without spoiling the element.
  const document = parseXml(
    `<?xml version="1.0"?>\n<plays><c at="${written}">${written}</c></plays>`,
  );
  expect(descendants(document, 'c').map(textOf)).toEqual([expected]);
});

test.each([
  ['broke off between two elements', '<items><item id="1"/>'],
  ['broke off within one', '<items><item id="1"/><item id="2" na'],
  ['is a page of the site', '<!doctype html><html><head><meta></head><body>Sorry</body></html>'],
  ['is empty', ''],
])('an answer that %s is refused', (_, answer) => {
  // All cases share one message, so this does not tell which condition refused the answer.
  expect(() => parseXml(answer)).toThrow('no whole XML');
});
