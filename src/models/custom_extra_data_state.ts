import { getDateStringLang, readDayOfAnyLanguage, readOddDate } from '#/extensions/date_time';
import { formatNumber } from '#/extensions/double';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { CustomFieldTypes } from '#/models/enumerations';
import type { CustomExtraDataRepository } from '#/models/repository/custom_extra_data_repository';

/** A custom field together with its value for one game, play or player. */
export type CustomExtraDataState = Readonly<{
  fieldId: number;
  /** The stored value's id; null while there is none. */
  dataId: number | null;
  name: string;
  fieldType: CustomFieldTypes;
  format: string | null;
  value: string | null;
  icon: string;
  defaultData: string | null;
  /** The player's result in the play (`PlayersPlaysState.id`), not the player. */
  playerId: number | null;
  infoInListForPlayers: boolean;
}>;

export const CustomExtraDataState = {
  fromRepository: (row: CustomExtraDataRepository): CustomExtraDataState => {
    const fieldType = CustomFieldTypes[row.fieldType] ?? 'STRING';
    // Earlier versions stored a day as it was shown.
    const day = fieldType === 'DATE' && row.value ? readDayOfAnyLanguage(row.value) : null;
    return {
      ...row,
      fieldType,
      value: day ?? row.value,
      infoInListForPlayers: row.infoInListForPlayers === 1,
    };
  },

  getText(texts: BoardGamesLocalizations, data: CustomExtraDataState): string {
    const { fieldType, value, format, defaultData } = data;
    if (fieldType === 'BOOLEAN') return texts.text(value === 'true' ? 'yes' : 'no');
    if (!value) return defaultData || texts.text('no_info');
    const written = write[fieldType]?.(texts, value) ?? value;
    return format ? format.replaceAll('$value', () => written) : written;
  },
};

/** What every language writes in its own way. Any other text in such a field is shown as it is. */
const write: Partial<
  Record<CustomFieldTypes, (texts: BoardGamesLocalizations, value: string) => string | null>
> = {
  DOUBLE: (texts, value) =>
    Number.isFinite(Number(value))
      ? formatNumber(texts, Number(value), { maximumFractionDigits: 20, useGrouping: false })
      : null,
  DATE: ({ lang }, value) => (readOddDate(value) ? getDateStringLang(value, lang) : null),
};
