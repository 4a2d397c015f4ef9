import {
  flag,
  integer,
  optional,
  queryRecord,
  type RowOf,
  text,
  type Values,
  withDefault,
} from '#/models/repository/record';

const results = queryRecord({
  /** The play's id. */
  id: optional(integer),
  gameId: integer,
  bggId: optional(integer),
  locationId: optional(integer),
  playDate: text,
  playerId: integer,
  winner: flag,
  score: optional(integer),
  length: optional(integer),
  quantity: withDefault(integer, 1),
});

/** One player in one play, as statistics need it. */
export type InfoPlaysPlayerRepository = RowOf<typeof results> & {
  readonly countPlayers: number | null;
  readonly playerIds: readonly number[];
};

export const InfoPlaysPlayerRepository = {
  ...results,

  /** The players come from a second query. */
  fromMap: (values: Values): InfoPlaysPlayerRepository => ({
    ...results.fromMap(values),
    countPlayers: null,
    playerIds: [],
  }),
};
