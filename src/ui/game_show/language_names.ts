import { byName } from '#/extensions/list';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { BoardGameConfigLanguage } from '#/models/bgg_board_game/board_game_media';

/** Of the languages in which BGG has files and videos. */
const codes =
  'ar bg ca cs da de el en es et eu fi fr gl he hr hu id is it ja ko la lt lv mk nl no pl pt ro ru sk sl sr sv th tr uk vi zh'.split(
    ' ',
  );

/** Making one takes far longer than using it. */
const allNames = new Map<string, Intl.DisplayNames>();

function nameByCode(locale: string, code: string): string {
  const names = allNames.get(locale) ?? new Intl.DisplayNames(locale, { type: 'language' });
  allNames.set(locale, names);
  const name = names.of(code) ?? code;
  return name.charAt(0).toLocaleUpperCase(locale) + name.slice(1);
}

/** The user's word for a language that BGG calls "German". If there is none, BGG's name is shown. */
export function languageName({ locale }: BoardGamesLocalizations, english: string): string {
  const code = codes.find(each => nameByCode('en', each) === english);
  return code ? nameByCode(locale, code) : english;
}

/** The languages by their names, the user's own first. */
export function listLanguages(
  texts: BoardGamesLocalizations,
  languages: readonly BoardGameConfigLanguage[],
): BoardGameConfigLanguage[] {
  const own = nameByCode(texts.locale, texts.lang.slice(0, 2));
  return languages
    .map(language => ({ ...language, name: languageName(texts, language.name) }))
    .toSorted((a, b) => Number(b.name === own) - Number(a.name === own) || byName(a, b));
}
