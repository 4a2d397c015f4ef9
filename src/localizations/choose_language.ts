import { type Language, languages } from '#/localizations/boardgame_localizations';

/** Languages that can be chosen but have no texts of their own, and the one that is closest. */
const closest: Readonly<Record<string, Language>> = { ca: 'es', gl: 'es' };

/**
 * The language of the texts: the user's choice, or else the first language of the device that we
 * have. English is always there.
 */
export function chooseLanguage(chosen: string | null, device: readonly string[]): Language {
  const wanted = [...(chosen ? [chosen] : []), ...device].map(
    locale => locale.toLowerCase().split(/[-_]/)[0] ?? '',
  );
  for (const code of wanted) {
    const language = closest[code] ?? languages.find(known => known === code);
    if (language) return language;
  }
  return 'en';
}

/**
 * Chooses between American and British dates, as 03/07 is a day in March for some and in July for others.
 * Readers from elsewhere get the day first.
 */
export function chooseEnglish([first = 'en']: readonly string[]): string {
  if (['en', 'en-us'].includes(first.toLowerCase())) return 'en';
  return first.toLowerCase().startsWith('en-') ? first : 'en-GB';
}

export const textsPath = (chosen: string | null, device: readonly string[]): string =>
  `assets/locale/i18n_${chooseLanguage(chosen, device)}.json`;
