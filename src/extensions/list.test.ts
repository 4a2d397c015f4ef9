/*
 * Checks the list helpers on small lists whose results can be followed by hand: ranges,
 * duplicates, weekdays, counts of plays, moved entries and the two sort orders. Names and titles
 * are sorted by different means, a collator for byName and a prepared, cached string for byTitle,
 * so numbers in names are tried with both.
 */
import { expect, test } from 'vitest';
import * as List from './list';

test.each([
  [[], ''],
  [[3], '3'],
  [[2, 3, 4], '2–4'],
  [[2, 4], '2, 4'],
  [[1, 2, 3, 5, 6, 8], '1–3, 5–6, 8'],
])('%j as ranges', (numbers, text) => {
  expect(List.asRange(numbers)).toBe(text);
});

// The first entry with an id is never a duplicate. Here 7 comes again at collid 2 and 4, and 8
// comes only once.
test('duplicates stand in the order in which they come again', () => {
  const copies = [
    { id: 7, collid: 1 },
    { id: 7, collid: 2 },
    { id: 8, collid: 3 },
    { id: 7, collid: 4 },
  ];
  expect(List.getDuplicatesBy(copies, ({ id }) => id).map(({ collid }) => collid)).toEqual([2, 4]);
});

test('the chosen weekdays run from Monday to Sunday', () => {
  const sunday = [false, false, false, false, false, false, true];
  // Weekdays count from 1, so 7 reads the last flag. 0 and 8 lie outside the flags and have to
  // give false instead of undefined.
  const chosen = [0, 1, 7, 8].filter(day => List.recordPlaysDaysIsWeekday(sunday, day));
  expect(chosen).toEqual([7]);
});

test('an entry counts as many plays as it stands for', () => {
  const results = [
    { quantity: 3, winner: 1 },
    { quantity: 2, winner: 0 },
  ];
  expect(List.getQuantityPlays(results)).toBe(5);
  expect(List.getQuantityWinPlays(results)).toBe(3);
});

// The place of the target is taken before the moved entry is removed. So "a" moved to "c" goes to
// index 2 of "bcd" and lands behind "c", while "d" moved to "b" goes to index 1 of "abc" and lands
// before "b".
test.each([
  ['down', 'a', 'c', 'bcad'],
  ['up', 'd', 'b', 'adbc'],
  ['nowhere', 'b', 'b', 'abcd'],
])('an entry moves %s to the place of another one', (_, moved, target, order) => {
  expect(List.moveTo([...'abcd'], moved, target).join('')).toBe(order);
});

// Titles are compared by plain character codes, where "Z" comes before "c". Only the lower case
// made beforehand puts "catan" before "Zoo".
test('games stand under their titles, whatever the article, the capitals and the accents', () => {
  const names = ['Zoo', 'The Castles', 'catan', 'Álvaro’s Attic', 'Beehive'];
  const sorted = names.map(name => ({ name })).sort(List.byTitle);
  expect(sorted.map(({ name }) => name)).toEqual([
    'Álvaro’s Attic',
    'Beehive',
    'The Castles',
    'catan',
    'Zoo',
  ]);
});

test('numbers in names are sorted as numbers', () => {
  const named = (...names: string[]) => names.map(name => ({ name }));
  const nights = named('Friday 10', 'Friday 2', 'Álvaro', 'friday 1');
  expect(nights.sort(List.byName)).toEqual(named('Álvaro', 'friday 1', 'Friday 2', 'Friday 10'));
  // For titles, digits are padded to six places: 9 becomes 000009 and sorts before 000010, which
  // plain text would not do.
  const games = named('The Unlock 10', 'Unlock 9', '7 Towers', '10 Towers');
  expect(games.sort(List.byTitle)).toEqual(
    named('7 Towers', '10 Towers', 'Unlock 9', 'The Unlock 10'),
  );
});
