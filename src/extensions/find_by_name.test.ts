/*
 * Checks `findByName` for typographic variants of a name and for the order of what it finds.
 */
import { expect, test } from 'vitest';
import { findByName } from './find_by_name';

test.each([
  ['Widow’s Harbour', "widow's harbour"],
  ["Widow's Harbour", 'Widows'],
  ['Riddle Box – The “Cabin”', 'riddle box - the "cabin'],
])('%s is found by %s', (name, text) => {
  expect(findByName([{ name }], text)).toHaveLength(1);
});

const people = ['Zoé', 'Juan', 'Ana'].map(name => ({ name }));

// A search without letters counts as none and gives the whole list; matches keep the order of
// `people`.
test.each([
  ['', ['Zoé', 'Juan', 'Ana']],
  [' ', ['Zoé', 'Juan', 'Ana']],
  ['AN', ['Juan', 'Ana']],
  ['zoe', ['Zoé']],
  ['bob', []],
])('"%s" finds %j', (text, expected) => {
  expect(findByName(people, text).map(({ name }) => name)).toEqual(expected);
});
