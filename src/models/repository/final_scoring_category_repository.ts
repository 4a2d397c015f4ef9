/*
 * Describes the rows of the FinalScoringCategory table: game and name are required, while the
 * description may be null.
 */
import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

/** One line of a game's score sheet. */
export type FinalScoringCategoryRepository = RowOf<typeof FinalScoringCategoryRepository>;

export const FinalScoringCategoryRepository = tableRecord('FinalScoringCategory', {
  id: optional(integer),
  gameId: integer,
  name: text,
  description: optional(text),
});
