import { now } from '#/extensions/date_time';
import { getDateTime } from '#/extensions/string';
import { CacheDataType } from '#/models/enumerations';
import type { CacheRepository } from '#/models/repository/cache_repository';

/** An answer of BGG that was kept. */
export type CacheState = Readonly<{
  id: number | null;
  dataType: CacheDataType;
  cacheId: number;
  /** The answer as JSON. */
  data: string;
  dateTime: string;
}>;

export const CacheState = {
  fromRepository: (row: CacheRepository): CacheState => ({
    ...row,
    dataType: CacheDataType[row.dataType] ?? 'BOARDGAME',
    dateTime: getDateTime(row.dateTime) ?? now(),
  }),
};
