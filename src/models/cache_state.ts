import type { CacheDataType } from '#/models/enumerations';

/** An answer of BGG that was kept. */
export type CacheState = Readonly<{
  id: number | null;
  dataType: CacheDataType;
  cacheId: number;
  /** The answer as JSON. */
  data: string;
  dateTime: string;
}>;
