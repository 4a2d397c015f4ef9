import {
  integer,
  optional,
  playDate,
  queryRecord,
  type RowOf,
  text,
} from '#/models/repository/record';

/** Totals of a player's results in a game. */
export type PlayerTotalsRepository = RowOf<typeof PlayerTotalsRepository>;

export const PlayerTotalsRepository = queryRecord({
  playerId: integer,
  playsCount: integer,
  playsWin: integer,
  bestScore: optional(integer),
  /** Many leave a 0 where no points were counted: these three leave it out. */
  victoryWithWorseScore: optional(integer),
  defeatWithBestScore: optional(integer),
  defeatWithWorseScore: optional(integer),
});

/** How often a player had a value from one of the user's own lists, and won with it. */
export type ValueTotalsRepository = RowOf<typeof ValueTotalsRepository>;

export const ValueTotalsRepository = queryRecord({
  fieldId: integer,
  playerId: integer,
  value: text,
  count: integer,
  countWon: integer,
});

/** How often a game was played at one time. */
export const PlayDateRepository = queryRecord({ playDate, quantity: integer });
