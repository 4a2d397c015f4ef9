/*
 * Pins down how typed text is split into tags and how known tags are suggested for it.
 */
import { expect, test } from 'vitest';
import { addTags, suggestTags } from './tag_list';

test.each([
  ['solo', ['a', 'b', 'solo']],
  ['b', ['a', 'b']],
  ['B ', ['a', 'b', 'B']],
  ['x, a,,y ', ['a', 'b', 'x', 'y']],
  ['  ', ['a', 'b']],
])('typing %j into the tags a and b', (typed, tags) => {
  expect(addTags(['a', 'b'], typed)).toEqual(tags);
});

// "Semi-Coop" shows that a match may stand in the middle of a tag; the doubled "Cooperative" comes
// back once.
test('suggestions are found whatever their capitals and accents, each tag once', () => {
  const known = ['coop', 'Éclair', 'Cooperative', 'Cooperative', 'Semi-Coop'];
  expect(suggestTags(known, 'Coop')).toEqual(['coop', 'Cooperative', 'Semi-Coop']);
  expect(suggestTags(known, 'ecl')).toEqual(['Éclair']);
  expect(suggestTags(known, '')).toEqual([]);
});
