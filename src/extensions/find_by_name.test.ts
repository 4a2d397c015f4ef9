import { expect, test } from 'vitest';
import { findByName } from './find_by_name';

const people = ['Zoé', 'Juan', 'Ana'].map(name => ({ name }));

test.each([
  ['', ['Zoé', 'Juan', 'Ana']],
  [' ', ['Zoé', 'Juan', 'Ana']],
  ['AN', ['Juan', 'Ana']],
  ['zoe', ['Zoé']],
  ['bob', []],
])('"%s" finds %j', (text, expected) => {
  expect(findByName(people, text).map(({ name }) => name)).toEqual(expected);
});
