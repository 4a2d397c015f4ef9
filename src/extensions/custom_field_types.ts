/*
 * Gives the label of a custom field's type in the user's language, by way of a table of text keys.
 */
import type { BoardGamesLocalizations, TextKey } from '#/localizations/boardgame_localizations';
import type { CustomFieldTypes } from '#/models/enumerations';

/**
 * The `Record` type makes a new field type without a label fail to compile.
 */
const names: Readonly<Record<CustomFieldTypes, TextKey>> = {
  INTEGER: 'numeric',
  STRING: 'text',
  BOOLEAN: 'check',
  DOUBLE: 'numeric_float',
  DATE: 'date',
  LIST_VALUES: 'list_values',
};

export const getText = (texts: BoardGamesLocalizations, type: CustomFieldTypes): string =>
  texts.text(names[type]);
