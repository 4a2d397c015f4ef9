/*
 * Checks the texts that ResData builds: initials and links by tables of input and expected result,
 * and the labels of play periods one after another.
 */
import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { ResData } from '#/res/res_data';

// One word gives its first two letters as they are, several give capitals from the first two. A
// double space makes the second word empty, so only the A of 'Ana  Lopez' is left.
test.each([
  ['Ana', 'An'],
  ['ana maria lopez', 'AM'],
  ['(Ana) Lopez', 'AL'],
  ['- x', 'X'],
  ['Ana  Lopez', 'A'],
  [' Ana ', 'An'],
  ['🎲🎲🎲', '🎲🎲'],
  [' ', '-'],
  [null, '-'],
])('the initials of %j are %j', (name, initials) => {
  expect(ResData.getPlayerName(name)).toBe(initials);
});

// The URL parser drops the leading space and the tab, so the address in mixed case counts as
// javascript: and gives null.
test.each([
  ['/boardgame/2/answers', 'https://boardgamegeek.com/boardgame/2/answers'],
  ['boardgame/3', 'https://boardgamegeek.com/boardgame/3'],
  ['//example.org/rules', 'https://example.org/rules'],
  ['http://example.org/?a=1&b=2', 'http://example.org/?a=1&b=2'],
  [' JaVa\tScRiPt:alert(1)', null],
  ['data:text/html,<b>', null],
  ['https://', null],
])('the link %j leads to %j', (address, complete) => {
  expect(ResData.getBGGLink(address)).toBe(complete);
});

test('a chosen period is named by its days', () => {
  const none = { fromDay: null, fromToDay1: null, fromToDay2: null };
  const label = (range: Partial<Parameters<typeof ResData.getPlayRangeLabel>[1]>) =>
    ResData.getPlayRangeLabel(testTexts('en'), { playRange: 'FROM_TO_DAY', ...none, ...range });
  expect(label({ fromToDay1: '2020-03-03 00:00:00', fromToDay2: '2020-05-09 00:00:00' })).toBe(
    'March 3 – May 9, 2020',
  );
  expect(label({ fromToDay1: '2019-12-30', fromToDay2: '2020-01-02' })).toBe(
    'December 30, 2019 – January 2, 2020',
  );
  expect(label({ playRange: 'FROM_DAY', fromDay: '2020-03-03' })).toBe('Since March 3, 2020');
  // Without a second day there is no other year to compare, so the first day is shown without its
  // year.
  expect(label({ fromToDay1: '2020-03-03' })).toBe('March 3 – …');
  expect(label({ playRange: 'MONTHS_6' })).toBe('Last 6 months');
});
