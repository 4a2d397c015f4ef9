/*
 * Checks which texts and which English dates a user gets. Regions are ignored for texts, and a
 * choice without its own texts takes the closest language before the device is asked.
 */
import { expect, test } from 'vitest';
import { chooseEnglish, chooseLanguage } from './choose_language';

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

test.each([
  [['en-US', 'en-GB'], 'en'],
  [['en'], 'en'],
  [[], 'en'],
  [['en-AU'], 'en-AU'],
  [['de-AT', 'en-US'], 'en-GB'],
] as const)('a device set to %j writes English dates as %s does', (device, english) => {
  // Only the device's first language counts: `de-AT` before `en-US` gives British dates.
  expect(chooseEnglish(device)).toBe(english);
});
