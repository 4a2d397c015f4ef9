/*
 * Types the rows of a query over plays and fills gaps, so that a play without a quantity counts
 * once.
 */
import {
  addedLater,
  type Column,
  flag,
  integer,
  optional,
  playDate,
  queryRecord,
  type RowOf,
  withDefault,
} from '#/models/repository/record';

/**
 * Compares strictly with 1: a 2, null or a missing value reads as false.
 */
const yes: Column<boolean> = { kind: 'integer', read: value => value === 1 };

/** One play, as statistics need it. */
export type InfoGenericRepository = RowOf<typeof InfoGenericRepository>;

export const InfoGenericRepository = queryRecord({
  id: integer,
  gameId: integer,
  bggId: optional(integer),
  bggPlayId: optional(integer),
  locationId: optional(integer),
  playDate,
  length: optional(integer),
  quantity: withDefault(integer, 1),
  noInStats: flag,
  online: flag,
  hasWinner: yes,
  countPlayers: addedLater<number | null>(null),
  playerIds: addedLater<readonly number[]>([]),
});
