import { integer, optional, type RowOf, real, tableRecord, text } from '#/models/repository/record';

/** A weight class: the points that a place in a game up to `maxWeight` gives in meetings and leagues. */
export type ComplexGameRepository = RowOf<typeof ComplexGameRepository>;

export const ComplexGameRepository = tableRecord('ComplexGame', {
  id: optional(integer),
  /** A text key between "%%" marks. */
  name: text,
  maxWeight: real,
  pointsFirst: integer,
  pointsSecond: integer,
  pointsThird: integer,
});
