/*
 * Describes the rows of the League table, where the packed lists of players and games are
 * required, but location and creation date may be null.
 */
import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

/** Players and games are ids joined by ",". */
export type LeagueRepository = RowOf<typeof LeagueRepository>;

export const LeagueRepository = tableRecord('League', {
  id: optional(integer),
  name: text,
  players: text,
  locationId: optional(integer),
  games: text,
  numberOfPlaysByGame: integer,
  completed: integer,
  createdDate: optional(text),
});
