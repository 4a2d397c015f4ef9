import { UNDATED } from '#/extensions/date_time';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { GameState } from '#/models/game_state';
import type { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';

/** A value that the user gave a game in one of the custom fields. */
type CustomGameValue = Readonly<{
  /** Of the field. */
  id: number;
  entityId: number | null;
  value: string | null;
}>;

const columns = [
  ...(Object.keys(GameRepository.columns) as (keyof GameRepository)[]),
  'countPlays',
  'lastPlay',
] as const satisfies readonly (keyof GameState)[];

/** The collection as a table for spreadsheets: a column for each field of a game. */
export function writeCsv(
  texts: BoardGamesLocalizations,
  games: readonly GameState[],
  customFields: readonly Stored<CustomFieldRepository>[],
  customValues: readonly CustomGameValue[],
): File {
  const values = new Map(customValues.map(each => [`${each.id} ${each.entityId}`, each.value]));
  const rows = games.map(game => [
    ...columns.map(column => game[column]),
    ...customFields.map(field => asNumber(values.get(`${field.id} ${game.id}`) ?? null)),
  ]);
  const titles = [...columns, ...customFields.map(field => field.name)];

  // In countries with a decimal comma, spreadsheets expect semicolons between the columns, and take "7.5" for
  // a day in May.
  const decimalSign = (0.5).toLocaleString(texts.lang).charAt(1);
  const separator = decimalSign === ',' ? ';' : ',';
  const lines = [titles, ...rows].map(row =>
    row.map(value => cell(value, decimalSign)).join(separator),
  );
  // Without the mark at the start, spreadsheets take the text for an older encoding.
  return new File([`\ufeff${lines.join('\r\n')}\r\n`], 'games.csv', { type: 'text/csv' });
}

type Value = GameState[keyof GameState];

/** Zeros in front belong to a text, such as a barcode. */
const asNumber = (value: string | null): string | number | null =>
  value !== null && /^-?(0|[1-9]\d{0,14})(\.\d+)?$/.test(value) ? Number(value) : value;

function cell(value: Value, decimalSign: string): string {
  if (value === null || value === UNDATED) return '';
  if (typeof value === 'number') return String(value).replace('.', decimalSign);
  if (typeof value === 'boolean') return value ? '1' : '0';
  const text = String(value);
  // A name like "=HYPERLINK(…)" would be carried out: an apostrophe makes it a text.
  const isFormula = /^\s*[=+\-@\t\r]/.test(text);
  return `"${(isFormula ? `'${text}` : text).replaceAll('"', '""')}"`;
}
