import { integer, optional, type RowOf, real, tableRecord } from '#/models/repository/record';

/** One player's points in one line of the score sheet. */
export type FinalScoringRepository = RowOf<typeof FinalScoringRepository>;

export const FinalScoringRepository = tableRecord('FinalScoring', {
  id: optional(integer),
  categoryId: integer,
  /** The player's result in the play (`PlayersPlays.id`), not the player. */
  playerId: integer,
  points: optional(real),
});
