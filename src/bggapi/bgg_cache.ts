import { daysBetween, getDateStringDB, now } from '#/extensions/date_time';
import { getDateTime } from '#/extensions/string';
import { CacheDataType } from '#/models/enumerations';
import type { CacheRepository } from '#/models/repository/cache_repository';
import { EitherRef } from '#/models/responses/either_ref';
import { LogsModule } from '#/platform/logs_module';

/** The answers of BGG that the database keeps, at most one of each type for one BGG id. */
export type BggCache = Readonly<{
  getBoardGameCacheByCacheId: (bggId: number) => Promise<CacheRepository | null>;
  getBoardGameCacheByCacheIds: (bggIds: readonly number[]) => Promise<readonly CacheRepository[]>;
  getFanCacheByCacheId: (bggId: number) => Promise<CacheRepository | null>;
  deleteCacheByCacheIdAndType: (bggId: number, type: CacheDataType) => Promise<unknown>;
  addCache: (row: CacheRepository) => Promise<unknown>;
}>;

const DAYS_TO_TRUST = 7;

/** A kept answer, or null when this version of the application cannot read it. */
export function readEntry<T>(row: CacheRepository, fromMap: (data: unknown) => T): T | null {
  try {
    return fromMap(JSON.parse(row.data));
  } catch {
    return null;
  }
}

/** The kept answer for a week, then a new one. Without connection an old answer is better than none. */
export async function preferCached<T>(
  row: CacheRepository | null,
  fromMap: (data: unknown) => T,
  load: () => Promise<EitherRef<T>>,
): Promise<EitherRef<T>> {
  const kept = row && readEntry(row, fromMap);
  if (!row || kept === null) return load();
  const age = Math.abs(daysBetween(getDateTime(row.dateTime) ?? now(), now()));
  if (age <= DAYS_TO_TRUST) return EitherRef.item(kept);
  const loaded = await load();
  return EitherRef.hasErrors(loaded) ? EitherRef.item(kept) : loaded;
}

/** An answer that cannot be kept, as on a full device, is an answer all the same. */
export async function saveInCache(
  cache: BggCache,
  type: CacheDataType,
  bggId: number,
  data: object,
): Promise<void> {
  const row = {
    id: null,
    dataType: CacheDataType.indexOf(type),
    cacheId: bggId,
    data: JSON.stringify(data),
    dateTime: getDateStringDB(now()),
  };
  await cache.addCache(row).catch(LogsModule.logErrorToDataBase);
}
