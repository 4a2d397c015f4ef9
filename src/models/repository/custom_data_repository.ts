import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

/** One value of a custom field. */
export type CustomDataRepository = RowOf<typeof CustomDataRepository>;

export const CustomDataRepository = tableRecord('CustomData', {
  id: optional(integer),
  fieldId: integer,
  value: optional(text),
  /** The game, or for fields of plays and players the play. */
  entityId: integer,
  /** The player's result in the play (`PlayersPlays.id`), not the player. */
  playerId: optional(integer),
});
