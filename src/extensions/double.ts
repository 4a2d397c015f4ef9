import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';

/** Two decimals, or none for a whole number. */
export const toBeautifulString = (value: number): string =>
  Number.isInteger(value) ? String(value) : value.toFixed(2);

/** As the user's language writes it: "7,46" in German. */
export const toDecimalText = (
  { lang }: BoardGamesLocalizations,
  value: number,
  decimals = 2,
): string =>
  value.toLocaleString(lang, {
    minimumFractionDigits: Number.isInteger(value) ? 0 : decimals,
    maximumFractionDigits: decimals,
    useGrouping: false,
  });
