import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

/** A game night. Players and games are ids joined by ",". */
export type MettingsRepository = RowOf<typeof MettingsRepository>;

export const MettingsRepository = tableRecord('Mettings', {
  id: optional(integer),
  name: text,
  players: text,
  locationId: optional(integer),
  games: text,
  active: integer,
  finished: integer,
  initialDate: optional(text),
});
