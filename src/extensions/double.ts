import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';

/** Two decimals, or none for a whole number. */
export const toBeautifulString = (value: number): string =>
  Number.isInteger(value) ? String(value) : value.toFixed(2);

/** Cuts off the decimals. A calculated 20 may be a little less than that, and stays 20. */
export const wholePart = (value: number): number => Math.trunc(value + 1e-6);

/** A number in the manner of a language. */
export function formatNumber(
  { lang }: BoardGamesLocalizations,
  value: number,
  options: Intl.NumberFormatOptions,
): string {
  const key = lang + JSON.stringify(options);
  const format = formats.get(key) ?? new Intl.NumberFormat(lang, options);
  formats.set(key, format);
  return format.format(value);
}

/** Making one takes far longer than using it. */
const formats = new Map<string, Intl.NumberFormat>();

/** As the user's language writes it: "7,46" in German. */
export const toDecimalText = (
  texts: BoardGamesLocalizations,
  value: number,
  decimals = 2,
): string =>
  formatNumber(texts, value, {
    minimumFractionDigits: Number.isInteger(value) ? 0 : decimals,
    maximumFractionDigits: decimals,
    useGrouping: false,
  });
