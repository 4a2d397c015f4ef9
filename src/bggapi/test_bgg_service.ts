/*
 * Gives tests a `BGGService` whose cache, stored games and pauses live in plain arrays of this
 * module. Before each test the arrays are emptied and a new `bgg` is built around them, while
 * `service` is awaited once, when the module loads. The arrays are exported with `let`, so
 * importers see each new one but cannot assign it themselves. A test fills or changes them, calls
 * `bgg`, and then looks at `pauses`, `logged` or the requests.
 */
import { beforeEach, vi } from 'vitest';
import type { BggCache } from '#/bggapi/bgg_cache';
import { BGGService } from '#/bggapi/bgg_service';
import { CacheDataType } from '#/models/enumerations';
import { GameState, type StoredGame } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import type { CacheRepository } from '#/models/repository/cache_repository';
import { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import { EitherRef } from '#/models/responses/either_ref';
import { HttpError } from '#/platform/http_client';
import { bggForTests } from '../../fake_bgg/test_bgg';

/** `BGGService`, connected with a stand-in for BGG. Both are new for each test. */

export const demo = { username: 'demo', password: 'meeple' };

export const service = await bggForTests({ games: 1000 });
export let cache: CacheRepository[];
export let pauses: number[];
export let ownGames: Stored<GameRepository>[];
export let bgg: BGGService;
export let logged: unknown[];

/**
 * The functions read the shared `cache` when called, not when built, so every cache made here sees
 * the same rows, even after the array has been replaced.
 */
export const memoryCache = (): BggCache => {
  // Rows come in the order of the cache, not of `ids`, and an id given twice yields its row once.
  const find = (type: CacheDataType, ids: readonly number[]) =>
    cache.filter(row => row.dataType === CacheDataType.indexOf(type) && ids.includes(row.cacheId));
  return {
    getBoardGameCacheByCacheId: async id => find('BOARDGAME', [id])[0] ?? null,
    getBoardGameCacheByCacheIds: async ids => find('BOARDGAME', ids),
    getFanCacheByCacheId: async id => find('FANS', [id])[0] ?? null,
    deleteCacheByCacheIdAndType: async (id, type) => {
      const old = find(type, [id]);
      cache = cache.filter(row => !old.includes(row));
    },
    // Keeps one row for each type and id: adding a new A to [A, B] leaves [B, new A].
    addCache: async row => {
      const isOld = ({ dataType, cacheId }: CacheRepository) =>
        dataType === row.dataType && cacheId === row.cacheId;
      cache = [...cache.filter(each => !isOld(each)), row];
    },
  };
};

/** As if time had passed since BGG answered, or its answers had been others. */
export const changeCache = (change: (row: CacheRepository) => CacheRepository): void => {
  // Each row is exchanged for what `change` returns, so this can age or alter rows but not remove
  // them.
  cache = cache.map(change);
};

beforeEach(() => {
  service.log.length = 0;
  cache = [];
  pauses = [];
  ownGames = [];
  logged = [];
  // Keeps errors off the console and stores their arguments one by one: a call with two values
  // adds two entries to `logged`.
  vi.spyOn(console, 'error').mockImplementation((...values) => logged.push(...values));
  bgg = new BGGService({
    createHttpClient: service.newClient,
    cache: memoryCache(),
    games: { getGamesByBGGIds: async ids => ownGames.filter(row => ids.includes(row.bggId ?? 0)) },
    // Notes the pause and resolves at once, so tests of repeated requests need not wait and can
    // check the lengths in order.
    pause: async milliseconds => {
      pauses.push(milliseconds);
    },
  });
});

/**
 * A failed result stops the test with the error's content in the message.
 */
export function itemOf<T>(result: EitherRef<T>): T {
  if (EitherRef.hasErrors(result)) throw new Error(`failed: ${JSON.stringify(result.error)}`);
  return result.item;
}

export const requestsTo = (path: string) => service.bgg.requests.filter(each => each.path === path);

export const game = (values: Partial<StoredGame>): StoredGame => ({
  ...GameState.fromRepository({ ...GameRepository.empty(), id: 1 }),
  bggId: 3,
  ...values,
});

export const play = (values: Partial<PlayState> = {}) =>
  ({
    game: game({}),
    playDate: '2024-03-05 20:30:00',
    location: null,
    length: null,
    notes: null,
    quantity: 1,
    incomplete: false,
    noInStats: false,
    bggPlayId: null,
    players: [],
    ...values,
  }) as PlayState;

/** A service that nobody answers. */
export const disconnected = () =>
  new BGGService({
    createHttpClient: () => ({
      send: () => Promise.reject(new HttpError('unreachable', 'GET')),
      picture: () => Promise.reject(new Error('no connection')),
    }),
    cache: memoryCache(),
    games: { getGamesByBGGIds: async () => [] },
    // These pauses are not noted in `pauses`.
    pause: async () => {},
  });
