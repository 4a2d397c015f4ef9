/*
 * Describes the rows of the Player table; the three flags read as 0 when missing, while a missing
 * name is refused.
 */
import { flag, integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

export type PlayerRepository = RowOf<typeof PlayerRepository>;

export const PlayerRepository = tableRecord('Player', {
  id: optional(integer),
  name: text,
  color: optional(text),
  /** The owner of the device. */
  me: flag,
  image: optional(text),
  bggUsername: optional(text),
  isAnonymous: flag,
  isAutoma: flag,
});
