/*
 * Types the rows of a query that gives one play once per player, so the same `id` can come up in
 * several rows.
 */
import {
  addedLater,
  flag,
  integer,
  optional,
  playDate,
  queryRecord,
  type RowOf,
  withDefault,
} from '#/models/repository/record';

/** One player in one play, as statistics need it. */
export type InfoPlaysPlayerRepository = RowOf<typeof InfoPlaysPlayerRepository>;

/**
 * `countPlayers` and `playerIds` are null and an empty list when they are first read.
 */
export const InfoPlaysPlayerRepository = queryRecord({
  /** The play's id. */
  id: integer,
  gameId: integer,
  bggId: optional(integer),
  locationId: optional(integer),
  playDate,
  playerId: integer,
  winner: flag,
  score: optional(integer),
  length: optional(integer),
  quantity: withDefault(integer, 1),
  noInStats: flag,
  countPlayers: addedLater<number | null>(null),
  playerIds: addedLater<readonly number[]>([]),
});
