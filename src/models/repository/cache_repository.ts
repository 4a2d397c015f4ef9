import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

/** A saved answer of BGG. */
export type CacheRepository = RowOf<typeof CacheRepository>;

export const CacheRepository = tableRecord('Cache', {
  id: optional(integer),
  /** Index of `CacheDataType`. */
  dataType: integer,
  /** The BGG id of what is cached. */
  cacheId: integer,
  /** JSON. */
  data: text,
  /** The day it was saved. */
  dateTime: text,
});
