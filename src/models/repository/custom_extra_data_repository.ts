import { integer, optional, queryRecord, type RowOf, text } from '#/models/repository/record';

export type CustomExtraDataRepository = RowOf<typeof CustomExtraDataRepository>;

/** A custom field joined with its value for one game, play or player. */
export const CustomExtraDataRepository = queryRecord({
  fieldId: integer,
  /** null while the field has no value. */
  dataId: optional(integer),
  name: text,
  /** Index of `CustomFieldTypes`. */
  fieldType: integer,
  format: optional(text),
  value: optional(text),
  icon: text,
  defaultData: optional(text),
  /** The player's result in the play (`PlayersPlays.id`), not the player. */
  playerId: optional(integer),
  infoInListForPlayers: optional(integer),
});
