/*
 * Runs the cache service against an in-memory database. Each test gets a new database and a new
 * service, stores answers built by `entry`, and reads them back through the service's getters. The
 * clock matters to one test alone, which is why real time is restored afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { BggCache } from '#/bggapi/bgg_cache';
import { CacheDataType } from '#/models/enumerations';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryCacheService } from '#/services/repositories/repository_cache_service';

let cache: RepositoryCacheService;

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  cache = new RepositoryCacheService();
});
afterEach(() => {
  vi.useRealTimers();
});

const entry = (type: CacheDataType, cacheId: number, data: string, dateTime = '2024-03-20') => ({
  id: null,
  dataType: CacheDataType.indexOf(type),
  cacheId,
  data,
  dateTime,
});

test('keeps one answer of each type for a game', async () => {
  const asBggNeedsIt: BggCache = cache;
  await Promise.all([
    asBggNeedsIt.addCache(entry('BOARDGAME', 9, 'old')),
    asBggNeedsIt.addCache(entry('FANS', 9, 'fans')),
    asBggNeedsIt.addCache(entry('BOARDGAME', 9, 'new')),
    asBggNeedsIt.addCache(entry('BOARDGAME', 3, 'other')),
  ]);
  // Three rows are left of four: 'new' has replaced 'old', while 'fans' shares id 9 but not the
  // type. Id 5 has no answer and is simply absent.
  const found = await cache.getBoardGameCacheByCacheIds([9, 3, 5]);
  expect(found.map(({ data }) => data)).toEqual(['new', 'other']);
  expect(await cache.getCountAll()).toBe(3);

  await cache.deleteCacheByCacheIdAndType(9, 'BOARDGAME');
  expect(await cache.getBoardGameCacheByCacheId(9)).toBeNull();
  expect(await cache.getFanCacheByCacheId(9)).toMatchObject({ data: 'fans' });
});

test.each(['2024-03-20T00:00:01', '2024-03-20T23:59:59'])(
  'at %s an answer of 15 days ago is kept, an older one is not',
  async time => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(time) });
    // Both times of day must give the limit 2024-03-05: the 4th lies before it and goes, the 5th
    // equals it and stays.
    await cache.addCache(entry('BOARDGAME', 1, '', '2024-03-04'));
    await cache.addCache(entry('BOARDGAME', 2, '', '2024-03-05'));
    expect(await cache.deleteOldCaches()).toBe(1);
    expect(await cache.getBoardGameCacheByCacheId(2)).not.toBeNull();
  },
);
