import {
  type Column,
  flag,
  integer,
  optional,
  queryRecord,
  type RowOf,
  text,
  type Values,
  withDefault,
} from '#/models/repository/record';

const yes: Column<boolean> = { kind: 'integer', read: value => value === 1 };

const plays = queryRecord({
  id: optional(integer),
  gameId: integer,
  bggId: optional(integer),
  bggPlayId: optional(integer),
  locationId: optional(integer),
  playDate: text,
  length: optional(integer),
  quantity: withDefault(integer, 1),
  noInStats: flag,
  online: flag,
  hasWinner: yes,
});

/** One play, as statistics need it. */
export type InfoGenericRepository = RowOf<typeof plays> & {
  readonly countPlayers: number | null;
  readonly playerIds: readonly number[];
};

export const InfoGenericRepository = {
  ...plays,

  /** The players come from a second query. */
  fromMap: (values: Values): InfoGenericRepository => ({
    ...plays.fromMap(values),
    countPlayers: null,
    playerIds: [],
  }),
};
