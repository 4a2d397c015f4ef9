import { readFileSync } from 'node:fs';
import { BoardGamesLocalizations, type Language } from './boardgame_localizations';

/** The real texts of one language, for tests in Node. */
export const testTexts = (language: Language = 'en'): BoardGamesLocalizations =>
  new BoardGamesLocalizations(
    JSON.parse(readFileSync(`public/assets/locale/i18n_${language}.json`, 'utf8')),
  );
