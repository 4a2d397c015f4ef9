/*
 * Checks that language names are translated and sorted by their translations, with the user's own
 * language in front, and that a regional variant is respected.
 */
import { expect, test } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import { languageName, listLanguages } from '#/ui/game_show/language_names';

test('languages have the names that the user gives them, the own one first', () => {
  const languages = ['Dutch', 'English', 'German', 'Klingon'].map(name => ({
    languageid: name,
    name,
  }));
  const shown = (language: Parameters<typeof testTexts>[0]) =>
    listLanguages(testTexts(language), languages).map(({ name }) => name);
  // Klingon has no code in the list, so its English name stays and is sorted among the German
  // ones.
  expect(shown('de')).toEqual(['Deutsch', 'Englisch', 'Klingon', 'Niederländisch']);
  expect(shown('en')).toEqual(['English', 'Dutch', 'German', 'Klingon']);
  // As in Portugal; in Brazil it is "tcheco".
  expect(languageName(testTexts('pt'), 'Czech')).toBe('Checo');
});
