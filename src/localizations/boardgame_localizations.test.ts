/*
 * Checks how texts are looked up and filled in, with small tables instead of the real files. When
 * a placeholder is filled, its number first picks a word form from the braces, and then the
 * placeholder itself is replaced.
 */
import { expect, test } from 'vitest';
import { BoardGamesLocalizations } from './boardgame_localizations';

const texts = new BoardGamesLocalizations({
  lang: 'en',
  light: 'Light',
  heavy: 'Heavy',
  // The keys that the code knows; only their texts matter here.
  language: '10 of 0',
  error_message: '%DAY1% to %DAY2%',
});

test('a missing key shows itself', () => {
  expect(texts.text('url_error')).toBe('** url_error not found');
});

test('every occurrence of a placeholder is replaced, and the value literally', () => {
  // The zero inside "10" is replaced as well, which gives "112".
  expect(texts.replaceText('language', '0', 12)).toBe('112 of 12');
  // `$&` would insert the match if the value were used as a replacement pattern.
  expect(texts.replaceText('language', 'of', '$& $1')).toBe('10 $& $1 0');
  expect(texts.replaceSomeText('error_message', { '%DAY1%': 'Monday', '%DAY2%': 'Friday' })).toBe(
    'Monday to Friday',
  );
});

test('a word takes the form that its number asks for', () => {
  const points = new BoardGamesLocalizations({ lang: 'en', count_score: '0 {pt|pts}' });
  // With two forms, whatever is not "one" takes the last.
  expect([0, 1, 10].map(count => points.replaceText('count_score', '0', count))).toEqual([
    '0 pts',
    '1 pt',
    '10 pts',
  ]);
});

test('a value follows its name as the language has it', () => {
  expect(texts.withValue('light', 3)).toBe('Light: 3');
  const french = new BoardGamesLocalizations({ lang: 'fr', light: 'Léger' });
  expect(french.withValue('light', 3)).toBe('Léger\u00a0: 3');
});

test('keys inside stored names are translated, other names stay', () => {
  expect(texts.translateText('%%light%% and %%heavy%%')).toBe('Light and Heavy');
  // An inherited property of the table object must not pass for a text.
  expect(texts.translateText('constructor')).toBe('constructor');
  expect(texts.translateText('100% fun')).toBe('100% fun');
});

test.each([
  ['en', '0 a, 1 b, 2 a, 5 a'],
  ['fr', '0 b, 1 b, 2 a, 5 a'],
  ['pt', '0 a, 1 b, 2 a, 5 a'],
  ['ru', '0 c, 1 b, 2 a, 5 c'],
])('%s has its forms after a number', (lang, expected) => {
  // The forms are in the order one, few, many. French treats 0 like 1, while European Portuguese
  // does not.
  const plays = lang === 'ru' ? '%N% {b|a|c}' : '%N% {b|a}';
  const texts = new BoardGamesLocalizations({ lang, plays });
  const shown = [0, 1, 2, 5].map(count => texts.replaceText('plays', '%N%', count));
  expect(shown.join(', ')).toBe(expected);
});

test('a number that is text already has its form, too', () => {
  const german = new BoardGamesLocalizations({ lang: 'de', count_votes: '0 {Stimme|Stimmen}' });
  const russian = new BoardGamesLocalizations({ lang: 'ru', count_players: '0 {один|два|пять}' });
  // Digits are joined before counting: "1.000" is 1000, and "1 021" is 1021, which Russian treats
  // like 1. A range goes by its last number, here 4, and a lone dash counts as 0.
  expect(german.replaceText('count_votes', '0', '1.000')).toBe('1.000 Stimmen');
  expect(russian.replaceText('count_players', '0', '1 021')).toBe('1 021 один');
  expect(russian.replaceText('count_players', '0', '2–4')).toBe('2–4 два');
  expect(russian.replaceText('count_players', '0', '–')).toBe('– пять');
});
