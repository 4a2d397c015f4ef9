// Adds texts to the nine language files, sorted by key:
//   node scripts/add_texts.js FILE
// FILE is JSON: { "key": { "en": "…", "es": "…", "de": "…", "fr": "…", "it": "…", "pt": "…", "pl": "…", "ru": "…", "nl": "…" } }
// A key that is there already is replaced, and one with null in place of its texts removed. Two calls at once wait for each other.
import { existsSync, mkdirSync, readFileSync, renameSync, rmdirSync, writeFileSync } from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';

const languages = ['en', 'es', 'de', 'fr', 'it', 'pt', 'pl', 'ru', 'nl'];
const folder = new URL('../public/assets/locale/', import.meta.url);
const file = process.argv[2];
if (!file) throw new Error('usage: node scripts/add_texts.js FILE');

/** @type {Record<string, Record<string, string> | null>} */
const added = JSON.parse(readFileSync(file, 'utf8'));
for (const [key, texts] of Object.entries(added)) {
  const missing = languages.filter(language => texts && typeof texts[language] !== 'string');
  if (missing.length > 0) throw new Error(`${key} has no text for ${missing.join(', ')}`);
}

/**
 * French leaves a blank before some signs, which must not begin a line of their own.
 * @param {string} text
 */
const keepTogether = text => text.replace(/ (?=[:;?!»])|(?<=«) /g, '\u00a0');

const lock = new URL('.lock', folder);
for (let tries = 0; ; tries++) {
  try {
    mkdirSync(lock);
    break;
  } catch (error) {
    if (tries === 100) throw error;
    await sleep(50);
  }
}
try {
  for (const language of languages) {
    const path = new URL(`i18n_${language}.json`, folder);
    const texts = existsSync(path) ? JSON.parse(readFileSync(path, 'utf8')) : {};
    // JSON leaves out undefined values.
    for (const [key, text] of Object.entries(added)) texts[key] = text?.[language];
    if (language === 'fr') {
      for (const [key, text] of Object.entries(texts)) texts[key] = text && keepTogether(text);
    }
    const sorted = Object.fromEntries(Object.entries(texts).sort(([a], [b]) => (a < b ? -1 : 1)));
    const draft = new URL(`${path.href}.new`);
    writeFileSync(draft, `${JSON.stringify(sorted, null, 2)}\n`);
    renameSync(draft, path);
  }
} finally {
  rmdirSync(lock);
}
