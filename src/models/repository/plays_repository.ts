import {
  flag,
  integer,
  optional,
  type RowOf,
  tableRecord,
  text,
  withDefault,
} from '#/models/repository/record';

/** One logged play. */
export type PlaysRepository = RowOf<typeof PlaysRepository>;

export const PlaysRepository = tableRecord('Plays', {
  id: optional(integer),
  playDate: text,
  gameId: integer,
  locationId: optional(integer),
  notes: optional(text),
  online: flag,
  bggPlayId: optional(integer),
  /** Minutes. */
  length: optional(integer),
  incomplete: optional(integer),
  mettingId: optional(integer),
  leagueId: optional(integer),
  /** BGG ids joined by ",". */
  expansionBggIds: optional(text),
  /** How many plays the row stands for. */
  quantity: withDefault(integer, 1),
  /** Joined by ",". */
  tags: optional(text),
  noInStats: optional(integer),
  campaignId: optional(integer),
});
