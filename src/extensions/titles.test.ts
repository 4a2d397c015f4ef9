/*
 * Sorts five names with `byTitle`. 'The Castles' stands before 'catan' because they are compared
 * as 'castles' and 'catan'.
 */
import { expect, test } from 'vitest';
import { byTitle } from '#/extensions/titles';

test('games stand under their titles, whatever the article, the capitals and the accents', () => {
  const names = ['Zoo', 'The Castles', 'catan', 'Álvaro’s Attic', 'Beehive'];
  const sorted = names.map(name => ({ name })).sort(byTitle);
  expect(sorted.map(({ name }) => name)).toEqual([
    'Álvaro’s Attic',
    'Beehive',
    'The Castles',
    'catan',
    'Zoo',
  ]);
});
