import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

export type LentRepository = RowOf<typeof LentRepository>;

export const LentRepository = tableRecord('Lent', {
  id: optional(integer),
  gameId: integer,
  /** Who has the game. */
  name: text,
  date: text,
});
