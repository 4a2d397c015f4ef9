import type { CustomExtraDataRepository } from '#/models/repository/custom_extra_data_repository';
import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

const fields = tableRecord('CustomField', {
  id: optional(integer),
  name: text,
  /** Index of `CustomFieldTypes`. */
  fieldType: integer,
  /** Index of `CustomFieldEntities`. */
  entity: integer,
  defaultData: optional(text),
  format: optional(text),
  /** Ids joined by ","; none for every game. */
  selectedGames: optional(text),
  position: integer,
  icon: text,
  infoInListForPlayers: optional(integer),
  numberOfPlayers: optional(integer),
});

/** A field that the user added to games, plays or players. */
export type CustomFieldRepository = RowOf<typeof fields>;

export const CustomFieldRepository = {
  ...fields,

  /** The field without a value yet; nothing for a field that was never stored. */
  toCustomExtraDataRepository(field: CustomFieldRepository): CustomExtraDataRepository | null {
    if (field.id === null) return null;
    return {
      fieldId: field.id,
      dataId: null,
      name: field.name,
      fieldType: field.fieldType,
      format: field.format,
      value: null,
      icon: field.icon,
      defaultData: field.defaultData,
      playerId: null,
      infoInListForPlayers: field.infoInListForPlayers,
    };
  },
};
