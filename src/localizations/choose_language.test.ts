import { expect, test } from 'vitest';
import { chooseLanguage } from './choose_language';

test.each([
  [null, ['es-MX', 'en'], 'es'],
  ['de', ['es'], 'de'],
  ['ca', ['en'], 'es'],
  [null, ['gl-ES'], 'es'],
  [null, ['ja', 'fr-CA'], 'fr'],
  [null, ['ja'], 'en'],
  [null, [], 'en'],
])('chosen %s on a device in %s: %s', (chosen, device, language) => {
  expect(chooseLanguage(chosen, device)).toBe(language);
});
