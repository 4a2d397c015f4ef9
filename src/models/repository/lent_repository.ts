/*
 * Describes the rows of the Lent table: game, borrower and date are all required.
 */
import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

export type LentRepository = RowOf<typeof LentRepository>;

export const LentRepository = tableRecord('Lent', {
  id: optional(integer),
  gameId: integer,
  /** The name of the borrower. */
  name: text,
  date: text,
});
