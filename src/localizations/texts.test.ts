import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { BoardGamesLocalizations, languages, type TextKey } from './boardgame_localizations';

const tables = new Map<string, Readonly<Record<string, string>>>(
  languages.map(language => [
    language,
    JSON.parse(readFileSync(`public/assets/locale/i18n_${language}.json`, 'utf8')),
  ]),
);
const keys = Object.keys(tables.get('en') ?? {});

const code = [
  ...readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter(file => /\.tsx?$/.test(file) && !/\.test\.|test_/.test(file))
    .map(file => `src/${file}`),
  'public/assets/miniapps/apps.json',
]
  .map(file => readFileSync(file, 'utf8'))
  .join('\n');

/** Each placeholder that the code fills, with the key of its text. */
function* filledPlaceholders(): Generator<[key: string, placeholder: string]> {
  for (const [, key = '', placeholder = ''] of code.matchAll(
    /\breplaceText\(\s*'(\w+)',\s*'([^']+)'/g,
  )) {
    yield [key, placeholder];
  }
  for (const [, key = '', values = ''] of code.matchAll(
    /\breplaceSomeText\(\s*'(\w+)',\s*\{([^;]*?)\}\)/g,
  )) {
    for (const [, placeholder = ''] of values.matchAll(/'(%[^']+)':/g)) yield [key, placeholder];
  }
}

test.each(languages)('%s has every text, and a place for all that is filled in', language => {
  const texts = tables.get(language) ?? {};
  expect(Object.keys(texts)).toEqual(keys);
  expect(Object.keys(texts).filter(key => !texts[key]?.trim())).toEqual([]);

  const filled = [...filledPlaceholders()];
  expect(filled.length).toBeGreaterThan(0);
  expect(filled.filter(([key, placeholder]) => !texts[key]?.includes(placeholder))).toEqual([]);

  // The code fills only what it knows: any other placeholder would show itself.
  const placeholders = (text = '') => (text.match(/%+\w+%+/g) ?? []).sort();
  const english = tables.get('en') ?? {};
  expect(
    keys.filter(key => `${placeholders(texts[key])}` !== `${placeholders(english[key])}`),
  ).toEqual([]);

  // Only the first forms after a number are chosen: any others would show themselves.
  const localizations = new BoardGamesLocalizations(texts);
  const shown = (key: string) => localizations.replaceSomeText(key as TextKey, {});
  expect(keys.filter(key => /[{}]/.test(shown(key)))).toEqual([]);
});

test('the code asks for every text', () => {
  const words = new Set(
    Array.from(code.matchAll(/['"`](?:%%)?(\w+)(?:%%)?['"`]/g), ([, word]) => word),
  );
  const isUsed = (key: string) =>
    words.has(key) ||
    // The texts of an enumeration have the names of its members: "RECORD_PLAYS", "record_plays_msg".
    words.has(key.replace(/_msg$/, '').toUpperCase()) ||
    // Numbered ones are asked for as `month_${number}`.
    (/\d$/.test(key) && code.includes(`\`${key.replace(/\d+$/, '${')}`));
  expect(keys.filter(key => !isUsed(key))).toEqual([]);
});

test('in French, a mark that stands apart stays on the line of its word', () => {
  const texts = Object.entries(tables.get('fr') ?? {});
  expect(texts.filter(([, text]) => /« | [:;?!»]/.test(text))).toEqual([]);
});
