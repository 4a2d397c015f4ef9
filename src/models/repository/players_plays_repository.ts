import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

/** One player's result in one play. */
export type PlayersPlaysRepository = RowOf<typeof PlayersPlaysRepository>;

export const PlayersPlaysRepository = tableRecord('PlayersPlays', {
  id: optional(integer),
  playId: integer,
  playerId: integer,
  score: optional(integer),
  winner: optional(integer),
  startPlayer: optional(integer),
  seatOrder: optional(integer),
  /** The name of the colour played. */
  color: optional(text),
  /** The play is in teams when everybody has a number from 1. */
  team: optional(integer),
});
