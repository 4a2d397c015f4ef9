/*
 * Turns a stored row into a kept answer of BGG, replacing a data type or time that cannot be read.
 */
import { now } from '#/extensions/date_time';
import { getDateTime } from '#/extensions/string';
import { CacheDataType } from '#/models/enumerations';
import type { CacheRepository } from '#/models/repository/cache_repository';
import type { Stored } from '#/models/repository/record';

/** An answer of BGG that was kept. */
export type CacheState = Readonly<{
  id: number;
  dataType: CacheDataType;
  cacheId: number;
  /** The answer as JSON. */
  data: string;
  dateTime: string;
}>;

export const CacheState = {
  // The spread comes first so that the two converted fields override the raw ones; a type unknown
  // to `CacheDataType` counts as 'BOARDGAME'.
  fromRepository: (row: Stored<CacheRepository>): CacheState => ({
    ...row,
    dataType: CacheDataType[row.dataType] ?? 'BOARDGAME',
    dateTime: getDateTime(row.dateTime) ?? now(),
  }),
};
