import {
  type Column,
  flag,
  integer,
  optional,
  playDate,
  type RowOf,
  tableRecord,
  text,
  withDefault,
} from '#/models/repository/record';

const MOST_PLAYS = 1_000_000_000;

/**
 * A typing mistake, here or on BGG, can make it huge. Sums of it must stay numbers, and one such play must
 * not make a whole import or backup fail.
 */
const countOfPlays: Column<number> = {
  kind: 'integer',
  read: value =>
    integer.read(
      typeof value === 'number' ? Math.max(-MOST_PLAYS, Math.min(value, MOST_PLAYS)) : value,
    ),
};

/** One logged play. */
export type PlaysRepository = RowOf<typeof PlaysRepository>;

export const PlaysRepository = tableRecord('Plays', {
  id: optional(integer),
  playDate,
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
  quantity: withDefault(countOfPlays, 1),
  /** Joined by ",". */
  tags: optional(text),
  noInStats: optional(integer),
  campaignId: optional(integer),
});
