/*
 * Checks how numbers become text for the user: decimals, sizes, durations, grouped digits and
 * places in a ranking. Most functions take the texts of a language first, so one value can be run
 * through several languages to see its separators, units and endings change. Both modules export a
 * toBeautifulString, hence the alias for the one that shows decimals.
 */
import { expect, test } from 'vitest';
import { type Language, languages } from '#/localizations/boardgame_localizations';
import { testTexts } from '#/localizations/test_texts';
import { toDecimalText, toBeautifulString as toShortDecimal } from './double';
import { formatBytes, toBeautifulString, toHourTime, toPlace, toTotalTime } from './int';

test.each([
  [2.5, '2.50'],
  [-2.5, '-2.50'],
  [-0.25, '-0.25'],
  [3, '3'],
  [-3, '-3'],
])('%d shows as %s', (value, text) => {
  expect(toShortDecimal(value)).toBe(text);
});

test('a rating has the decimal sign of the language', () => {
  expect(toDecimalText(testTexts('en'), 7.456)).toBe('7.46');
  expect(toDecimalText(testTexts('de'), 7.4)).toBe('7,40');
});

// 1536 is divided by 1024 once and becomes 1.50 KB, while 1023 stays in bytes. Sizes of zero or
// less return early without decimals, so the Dutch text of that row has no point to replace.
test.each([
  [-5, '0 B'],
  [1023, '1023.00 B'],
  [1536, '1.50 KB'],
  [1024 ** 3, '1.00 GB'],
])('%d bytes', (bytes, text) => {
  expect(formatBytes(testTexts('en'), bytes)).toBe(text);
  expect(formatBytes(testTexts('nl'), bytes)).toBe(text.replace('.', ','));
});

test('how long a play took', () => {
  expect(toHourTime(testTexts('en'), 45)).toBe('45m');
  expect(toHourTime(testTexts('en'), 60)).toBe('1h 0m');
  // The non-breaking spaces belong to the unit texts; toHourTime itself puts only the plain space
  // between hours and minutes.
  expect(toHourTime(testTexts('fr'), 510)).toBe('8\u00a0h 30\u00a0min');
  expect(toHourTime(testTexts('ru'), 125)).toBe('2\u00a0ч 5\u00a0мин');
  // From 600 minutes on, half an hour is added before cutting to hours: 756 + 30 = 786, which
  // gives 13h.
  expect([320, 756].map(minutes => toTotalTime(testTexts('en'), minutes))).toEqual([
    '5h 20m',
    '13h',
  ]);
});

test('every language groups the digits of a number, also of four', () => {
  const shown = (language: Language) => toBeautifulString(testTexts(language), 1234);
  expect(shown('en')).toBe('1,234');
  expect(shown('es')).toBe('1.234');
  for (const language of languages) expect(shown(language)).toMatch(/^1\D234$/);
});

// 21 falls under the English rule "one" and becomes 2 plus "1st". 11 to 13 and 111 fall under none
// of the three named rules and take the general text with the whole number.
test.each([
  ['en', '1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 23rd 24th 111th'],
  ['fr', '1er 2e 3e 4e 11e 12e 13e 21e 22e 23e 24e 111e'],
  ['de', '1. 2. 3. 4. 11. 12. 13. 21. 22. 23. 24. 111.'],
] as const)('places in %s', (language, places) => {
  const shown = [1, 2, 3, 4, 11, 12, 13, 21, 22, 23, 24, 111].map(place =>
    toPlace(testTexts(language), place),
  );
  expect(shown.join(' ')).toBe(places);
});
