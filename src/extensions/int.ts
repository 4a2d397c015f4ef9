import { formatNumber } from '#/extensions/double';
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';

const byteUnits = ['B', 'KB', 'MB', 'GB', 'TB'];

/** "1.50 KB", in German "1,50 KB". */
export function formatBytes(texts: BoardGamesLocalizations, bytes: number): string {
  if (bytes <= 0) return '0 B';
  let size = bytes;
  let unit = 0;
  while (size >= 1024 && unit < byteUnits.length - 1) {
    size /= 1024;
    unit++;
  }
  const digits = { minimumFractionDigits: 2, maximumFractionDigits: 2, useGrouping: false };
  return `${formatNumber(texts, size, digits)} ${byteUnits[unit]}`;
}

/** The number with its digits grouped as the user's language does. */
export const toBeautifulString = (texts: BoardGamesLocalizations, value: number): string =>
  // By default some languages leave numbers of four digits together.
  formatNumber(texts, value, { useGrouping: 'always' });

const placeNames: readonly TextKey[] = ['first_number', 'second_number', 'third_number'];

const ordinals = new Map<string, Intl.PluralRules>();

function ordinal(lang: string, number: number): Intl.LDMLPluralRule {
  // Creating the rules takes far longer than using them.
  const rules = ordinals.get(lang) ?? new Intl.PluralRules(lang, { type: 'ordinal' });
  ordinals.set(lang, rules);
  return rules.select(number);
}

/** "1st", "4th", "22nd". */
export function toPlace(texts: BoardGamesLocalizations, place: number): string {
  // English begins anew with each ten, but for the eleventh to the thirteenth.
  const last = place > 3 ? ['one', 'two', 'few'].indexOf(ordinal(texts.lang, place)) : place - 1;
  const name = placeNames[last];
  return name
    ? `${Math.trunc(place / 10) || ''}${texts.text(name)}`
    : texts.replaceText('place_number', '%%NUMBER%%', place);
}

/** "2h 5m" for 125 minutes, "45m" for 45. */
export function toHourTime(texts: BoardGamesLocalizations, minutes: number): string {
  const rest = `${minutes % 60}${texts.text('minutes_short_unit')}`;
  return minutes < 60 ? rest : `${toHours(texts, minutes)} ${rest}`;
}

/** "2h" for 125 minutes. */
const toHours = (texts: BoardGamesLocalizations, minutes: number): string =>
  `${Math.trunc(minutes / 60)}${texts.text('hours_unit')}`;

/** A total duration. Large totals are shown without minutes. */
export const toTotalTime = (texts: BoardGamesLocalizations, minutes: number): string =>
  minutes < 600 ? toHourTime(texts, minutes) : toHours(texts, minutes + 30);

/** Null for a text that is no whole number. BGG may give what somebody typed there, such as "+12" or "12 ". */
export function toInteger(text: string | undefined): number | null {
  const value = /^\s*[+-]?\d+\s*$/.test(text ?? '') ? Number(text) : null;
  return Number.isSafeInteger(value) ? value : null;
}
