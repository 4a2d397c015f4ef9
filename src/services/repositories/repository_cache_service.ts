/*
 * Stores answers in the Cache table and finds them by the pair of data type and BGG id. The type
 * is kept as its index in `CacheDataType`, so the getters and the deletion by type convert the
 * name first, whereas `addCache` takes a record that already holds the index. Lookups and
 * replacement share one condition, and old answers go only when `deleteOldCaches` is called.
 */
import { addDays, getDateStringDB, now } from '#/extensions/date_time';
import { CacheDataType } from '#/models/enumerations';
import { CacheRepository } from '#/models/repository/cache_repository';
import type { Stored } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

const DAYS_TO_KEEP = 15;

/**
 * The values must be given in this order: type index, then BGG id.
 */
const ONE_ENTRY = 'WHERE dataType = ? AND cacheId = ?';

/** Answers of BGG, at most one of each type for one BGG id. */
export class RepositoryCacheService extends DatabaseService {
  readonly #caches = new Table(this, CacheRepository);

  getBoardGameCacheByCacheId(bggId: number): Promise<Stored<CacheRepository> | null> {
    return this.getCacheByCacheId('BOARDGAME', bggId);
  }

  getFanCacheByCacheId(bggId: number): Promise<Stored<CacheRepository> | null> {
    return this.getCacheByCacheId('FANS', bggId);
  }

  getCacheByCacheId(type: CacheDataType, bggId: number): Promise<Stored<CacheRepository> | null> {
    return this.#caches.first(ONE_ENTRY, [CacheDataType.indexOf(type), bggId]);
  }

  getBoardGameCacheByCacheIds(bggIds: readonly number[]): Promise<Stored<CacheRepository>[]> {
    // The whole list is one bound value, which `json_each` unfolds into rows. Ids without an
    // answer yield nothing, and the result needn't follow the order of `bggIds`.
    return this.#caches.all('WHERE dataType = ? AND cacheId IN (SELECT value FROM json_each(?))', [
      CacheDataType.indexOf('BOARDGAME'),
      bggIds,
    ]);
  }

  /** Two answers to one question may arrive at the same time: the later one replaces the other. */
  addCache(cache: CacheRepository): Promise<number> {
    return this.transaction(async tx => {
      // Deleting first keeps the pair unique; the transaction keeps the old answer if the insert
      // fails.
      await tx.#caches.deleteAll(ONE_ENTRY, [cache.dataType, cache.cacheId]);
      return tx.#caches.insert(cache);
    });
  }

  deleteCacheByCacheIdAndType(bggId: number, type: CacheDataType): Promise<number> {
    return this.#caches.deleteAll(ONE_ENTRY, [CacheDataType.indexOf(type), bggId]);
  }

  deleteAllCaches(): Promise<number> {
    return this.#caches.deleteAll();
  }

  deleteOldCaches(): Promise<number> {
    const oldest = getDateStringDB(addDays(now(), -DAYS_TO_KEEP));
    return this.#caches.deleteAll('WHERE dateTime < ?', [oldest]);
  }

  async getCountAll(): Promise<number> {
    return (await this.database.number('SELECT COUNT(*) FROM Cache')) ?? 0;
  }
}
