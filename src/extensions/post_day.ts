import { getHumanMinimalDateStringLang } from '#/extensions/date_time';
import { getDate, getDateByString } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';

/**
 * When something was posted on BGG: the day that is written there, whatever the time zone. Empty
 * when it cannot be read.
 */
export function getPostDay(texts: BoardGamesLocalizations, written: string | null): string {
  if (!written) return '';
  const date = /^\d/.test(written) ? getDate(written.slice(0, 10)) : getDateByString(written);
  return date ? getHumanMinimalDateStringLang(texts, date, { addYearWhenIsNecessary: true }) : '';
}
