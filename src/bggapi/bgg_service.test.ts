import { inspect } from 'node:util';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import type { BggCache } from '#/bggapi/bgg_cache';
import { BGGService } from '#/bggapi/bgg_service';
import { addDays, getDateStringDB, now } from '#/extensions/date_time';
import type { RankedGame } from '#/models/bgg_board_game/ranked_game';
import { CacheDataType } from '#/models/enumerations';
import { GameState, type StoredGame } from '#/models/game_state';
import type { PlayState } from '#/models/play_state';
import type { CacheRepository } from '#/models/repository/cache_repository';
import { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import { type EitherRef, EitherRef as Result } from '#/models/responses/either_ref';
import { HttpError } from '#/platform/http_client';
import { type BggForTests, startBggForTests } from '../../fake_bgg/with_relay';

const demo = { username: 'demo', password: 'meeple' };

let service: BggForTests;
let cache: CacheRepository[];
let pauses: number[];
let ownGames: Stored<GameRepository>[];
let bgg: BGGService;
let logged: unknown[];

const memoryCache = (): BggCache => {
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
    addCache: async row => cache.push(row),
  };
};

beforeAll(async () => {
  service = await startBggForTests({ games: 1000 });
});
afterAll(() => service.close());

beforeEach(() => {
  service.bgg.reset();
  service.log.length = 0;
  cache = [];
  pauses = [];
  ownGames = [];
  logged = [];
  vi.spyOn(console, 'error').mockImplementation((...values) => logged.push(...values));
  bgg = new BGGService({
    createHttpClient: service.newClient,
    cache: memoryCache(),
    games: { getGamesByBGGIds: async ids => ownGames.filter(row => ids.includes(row.bggId ?? 0)) },
    pause: async milliseconds => {
      pauses.push(milliseconds);
    },
  });
});
afterEach(() => {
  vi.restoreAllMocks();
});

function itemOf<T>(result: EitherRef<T>): T {
  if (Result.hasErrors(result)) throw new Error(`failed: ${JSON.stringify(result.errors)}`);
  return result.item;
}

const requestsTo = (path: string) => service.bgg.requests.filter(each => each.path === path);

const game = (values: Partial<StoredGame>): StoredGame => ({
  ...GameState.fromRepository({ ...GameRepository.empty(), id: 1 }),
  bggId: 3,
  ...values,
});

const play = (values: Partial<PlayState> = {}) =>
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
const disconnected = () =>
  new BGGService({
    createHttpClient: () => ({
      send: () => Promise.reject(new HttpError('unreachable', 'GET')),
      picture: () => Promise.reject(new Error('no connection')),
    }),
    cache: memoryCache(),
    games: { getGamesByBGGIds: async () => [] },
    pause: async () => {},
  });

describe('signing in', () => {
  it('tells wrong credentials, too many attempts, a broken service and no connection apart', async () => {
    expect(itemOf(await bgg.login(demo)).logged).toBe(true);

    const errors = async (result: Promise<EitherRef<unknown>>) => (await result).errors;
    const wrong = { username: 'demo', password: 'not-the-password' };
    expect(await errors(bgg.login(wrong))).toEqual([{ message: 'Login error', code: 401 }]);
    service.bgg.next({ match: '/login/api/v1', status: 429 });
    expect(await errors(bgg.login(demo))).toEqual([{ message: 'Login error', code: 429 }]);
    expect(await errors(disconnected().login(demo))).toEqual([
      { message: 'Login error', code: null },
    ]);
    expect(await errors(bgg.login(null))).toEqual([{ message: 'No login', code: null }]);
  });

  it('is not fooled by an accepted request that signs nobody in', async () => {
    const headers = { 'set-cookie': 'visitor=1' };
    service.bgg.next({ match: '/login/api/v1', status: 200, headers });
    expect(itemOf(await bgg.login(demo)).logged).toBe(false);
    service.bgg.next({ match: '/login/api/v1', status: 200 });
    expect((await bgg.login(demo)).errors).toEqual([
      { message: 'Unexpected exception', code: 200 },
    ]);
  });

  it('writes the password into no log and no address', async () => {
    const user = { username: 'demo', password: 'Secret-7351' };
    await bgg.login(user);
    service.bgg.next({ match: '/login/api/v1', status: 500 });
    await bgg.updatePlay(user, play());
    service.bgg.next({ match: '/login/api/v1', status: 302, headers: { location: 'http://a.b/' } });
    await bgg.getProfile(user);
    const texts = [
      ...logged.map(value => inspect(value, { depth: 10 })),
      ...service.log,
      JSON.stringify(service.bgg.requests),
    ];
    expect(logged.length).toBeGreaterThan(0);
    expect(texts.join('\n')).not.toContain('7351');
  });

  it('reads who the user is', async () => {
    expect(itemOf(await bgg.getProfile(demo))).toEqual({ userid: 1001 });
    const headers = { location: '/login/api/v1', 'set-cookie': 'SessionID=guest' };
    service.bgg.next({ match: '/login/api/v1', status: 307, headers });
    expect(itemOf(await bgg.getProfile(demo))).toEqual({ userid: 1001 });
  });
});

describe('plays', () => {
  const player = (values: object) => ({ isAnonymous: false, isAutoma: false, ...values });
  const players = [
    {
      player: player({ name: 'Nora', bggUsername: 'nora' }),
      color: 'Red',
      seatOrder: 1,
      score: -3,
      winner: true,
    },
    { player: player({ name: 'x', isAnonymous: true, isAutoma: true }), winner: false },
    { player: player({ name: 'y', isAutoma: true }), winner: null },
  ] as unknown as PlayState['players'];

  it('are saved, changed and deleted in the log of the user', async () => {
    const account = service.bgg.world.accounts[0];
    const before = account?.plays.length ?? 0;
    const { playId } = itemOf(await bgg.updatePlay(demo, play({ players })));
    const find = () => account?.plays.find(each => each.id === playId);
    expect(find()).toMatchObject({ gameId: 3, date: '2024-03-05', length: 0 });

    const changed = play({ bggPlayId: playId, length: 75, notes: 'A draw & a "rematch"' });
    expect(itemOf(await bgg.updatePlay(demo, changed))).toEqual({ playId });
    expect(find()).toMatchObject({ length: 75, comments: 'A draw & a "rematch"' });
    expect(account?.plays).toHaveLength(before + 1);

    itemOf(await bgg.deletePlay(demo, playId ?? 0));
    expect(account?.plays).toHaveLength(before);
  });

  it('are sent field by field in the order of the form, without missing values', async () => {
    const location = { id: 1, name: 'Café', color: null } as PlayState['location'];
    await bgg.updatePlay(demo, play({ players, location, bggPlayId: 0, playDate: '2024-03-05' }));
    expect(requestsTo('/geekplay.php')[0]?.fields).toEqual([
      ['ajax', '1'],
      ['objecttype', 'thing'],
      ['version', '2'],
      ['action', 'save'],
      ['objectid', '3'],
      ['playdate', '2024-03-05 00:00:00'],
      ['dateinput', '2024-03-05 00:00:00'],
      ['location', 'Café'],
      ['quantity', '1'],
      ['incomplete', '0'],
      ['nowinstats', '0'],
      ['players[0][playerid]', 'player_0'],
      ['players[0][name]', 'Nora'],
      ['players[0][username]', 'nora'],
      ['players[0][color]', 'Red'],
      ['players[0][position]', '1'],
      ['players[0][score]', '-3'],
      ['players[0][win]', '1'],
      ['players[1][playerid]', 'player_1'],
      ['players[1][name]', 'Anonymous player'],
      ['players[1][win]', '0'],
      ['players[2][playerid]', 'player_2'],
      ['players[2][name]', 'Automa'],
      ['players[2][win]', '0'],
    ]);
  });

  it.each([
    ['a refusal within a successful answer', '{"error":"You must login"}', 'You must login'],
    ['a page in place of data', '<html>Sign in</html>', 'no answer'],
  ])('are not taken for saved after %s', async (_, body, message) => {
    service.bgg.next({ match: '/geekplay.php', status: 200, body });
    expect((await bgg.updatePlay(demo, play())).errors).toEqual([{ message, code: null }]);
  });

  it.each([
    ['"77"', 77],
    ['77', 77],
    ['"none"', null],
  ])('keep the id that BGG names as %s', async (playid, playId) => {
    service.bgg.next({ match: '/geekplay.php', status: 200, body: `{"playid":${playid}}` });
    expect(itemOf(await bgg.updatePlay(demo, play()))).toEqual({ playId });
  });

  it('are not sent with refused credentials, nor for a game that BGG does not know', async () => {
    const wrong = { username: 'demo', password: 'wrong' };
    expect((await bgg.updatePlay(wrong, play())).errors[0]?.message).toBe('No login');
    const ownGame = play({ game: game({ bggId: 0 }) });
    expect(Result.hasErrors(await bgg.updatePlay(demo, ownGame))).toBe(true);
    expect(requestsTo('/geekplay.php')).toEqual([]);
  });

  it('are read from all pages, over pages that fail on the way', async () => {
    service.bgg.next({ match: '/xmlapi2/plays?page=2', status: 500, times: 2 });
    const plays = itemOf(await bgg.userAllPagesPlays('demo'));
    expect(plays).toHaveLength(230);
    expect(new Set(plays.map(({ id }) => id)).size).toBe(230);
    // Undated plays exist on BGG, and every date must be one.
    expect(plays.at(-1)?.date).toBe('1970-01-01');
    expect(pauses).toEqual([3000, 3000]);

    expect(itemOf(await bgg.userAllPagesPlays('newcomer'))).toEqual([]);
  });

  it('are an error when a page stays out of reach', async () => {
    service.bgg.next({ match: '/xmlapi2/plays?page=3', status: 500, times: 5 });
    expect((await bgg.userAllPagesPlays('demo')).errors).toEqual([
      { message: 'not total items downloaded', code: null },
      { message: 'network error', code: 500 },
    ]);
  });
});

describe('the collection', () => {
  it('is read once BGG has prepared it, a game owned twice with both entries', async () => {
    const items = itemOf(await bgg.userCollection('demo'));
    expect(pauses).toEqual([5000]);
    expect(items).toHaveLength(250);
    expect(items.filter(({ id }) => id === 1).map(({ collid }) => collid)).toHaveLength(2);
  });

  it('is given up after five tries, at once for an unknown user', async () => {
    expect((await bgg.userCollection('patience')).errors).toEqual([{ message: '', code: null }]);
    expect(pauses).toHaveLength(4);
    pauses = [];
    expect((await bgg.userCollection('nobody')).errors).toEqual([
      { message: 'Invalid username specified', code: null },
    ]);
    expect(pauses).toEqual([]);
  });

  it('takes in a game, its notes, rating and status, and gives it back', async () => {
    const account = service.bgg.world.accounts[0];
    itemOf(await bgg.addGame(demo, 999));
    const added = account?.collection.find(({ gameId }) => gameId === 999);
    const changes = game({
      bggId: 999,
      bggCollId: added?.collid ?? 0,
      notes: 'A gift',
      myRating: 7.5,
      own: true,
      wishlist: true,
      wishlistpriority: null,
    });
    itemOf(await bgg.updateGame(demo, changes));
    expect(added).toMatchObject({
      comment: 'A gift',
      rating: 7.5,
      wishlistpriority: 3,
      flags: { own: true, wishlist: true, want: false },
    });
    const sent = requestsTo('/geekcollection.php').map(({ fields }) => fields);
    expect(sent.map(fields => Object.fromEntries(fields).fieldname)).toEqual([
      undefined,
      'comment',
      'rating',
      'status',
    ]);
    expect(sent[2]?.at(-1)).toEqual(['rating', '7.50']);
    expect(sent[3]?.map(([name]) => name).slice(6)).toEqual([
      'own',
      'prevowned',
      'fortrade',
      'want',
      'wanttobuy',
      'wanttoplay',
      'preordered',
      'wishlist',
      'wishlistpriority',
    ]);

    itemOf(await bgg.deleteGame(demo, 999, added?.collid ?? 0));
    expect(account?.collection).not.toContain(added);
  });

  it('stops a save at the first part that BGG refuses', async () => {
    const result = await bgg.updateGame(demo, game({ bggId: 1, bggCollId: 5, myRating: 8 }));
    expect(result.errors).toEqual([{ message: 'Invalid collection item', code: null }]);
    expect(requestsTo('/geekcollection.php')).toHaveLength(1);
  });
});

describe('one game', () => {
  const keep = async (daysAgo: number) => {
    itemOf(await bgg.getBoardGame(2));
    cache = cache.map(row => ({ ...row, dateTime: getDateStringDB(addDays(now(), -daysAgo)) }));
    service.bgg.requests.length = 0;
  };

  it('comes from the cache for a week and is then renewed', async () => {
    await keep(7);
    const kept = itemOf(await bgg.getBoardGame(2));
    expect(kept).toMatchObject({ id: 2, type: 'boardgame' });
    expect(service.bgg.requests).toEqual([]);

    await keep(8);
    expect(itemOf(await bgg.getBoardGame(2))).toEqual(kept);
    expect(service.bgg.requests).toHaveLength(1);
    expect(cache.map(({ dateTime }) => dateTime)).toEqual([getDateStringDB(now())]);
  });

  it('still shows without connection, however old it is', async () => {
    await keep(14);
    expect(itemOf(await disconnected().getBoardGame(2)).id).toBe(2);
    expect((await disconnected().getBoardGame(3)).errors[0]?.message).toBe('network error');
  });

  it('is asked for again when what was kept cannot be read', async () => {
    await keep(0);
    cache = cache.map(row => ({ ...row, data: row.data.replace('"age"', '"years"') }));
    expect(itemOf(await bgg.getBoardGame(2)).id).toBe(2);
    expect(cache[0]?.data).toContain('"age"');
  });

  it('is not kept when BGG does not know it', async () => {
    expect(Result.hasErrors(await bgg.getBoardGame(4711))).toBe(true);
    expect(cache).toEqual([]);
  });
});

describe('many games', () => {
  const ids = Array.from({ length: 1000 }, (_, i) => 1000 - i);

  it('come in the order asked for, with pauses when BGG wants fewer requests', async () => {
    service.bgg.next({ match: '/xmlapi2/thing', status: 429, times: 4 });
    const games = itemOf(await bgg.getBoardGames(ids));
    expect(games.map(({ id }) => id)).toEqual(ids);
    expect(pauses).toHaveLength(4);
    expect(requestsTo('/xmlapi2/thing')).toHaveLength(54);
  });

  it('keep what was answered when a part fails', async () => {
    const match = `/xmlapi2/thing?id=${ids.slice(20, 40).join(',')}`;
    service.bgg.next({ match, status: 500 });
    const games = itemOf(await bgg.getBoardGames(ids));
    expect(games.map(({ id }) => id)).toEqual([...ids.slice(0, 20), ...ids.slice(40)]);
  });

  it('are never asked for more than a few requests at a time', async () => {
    const client = service.newClient();
    let running = 0;
    let most = 0;
    const counting = new BGGService({
      createHttpClient: () => ({
        ...client,
        async send(request) {
          most = Math.max(most, ++running);
          return client.send(request).finally(() => running--);
        },
      }),
      cache: memoryCache(),
      games: { getGamesByBGGIds: async () => [] },
    });
    itemOf(await counting.getBoardGames(ids.slice(0, 200)));
    expect(most).toBe(3);
  });

  it('are given up when BGG keeps refusing', async () => {
    service.bgg.next({ match: '/xmlapi2/thing', status: 429, times: 1000 });
    expect((await bgg.getBoardGames(ids)).errors).toEqual([
      { message: 'network error', code: 429 },
    ]);
    expect(requestsTo('/xmlapi2/thing')).toHaveLength(15);
  });

  it('come from the cache whatever their age, and only the others from BGG', async () => {
    itemOf(await bgg.getBoardGame(5));
    cache = cache.map(row => ({ ...row, dateTime: '2020-01-01' }));
    const games = await bgg.getBoardGamesUsingCacheIfPossible([4, 5, 6]);
    expect(games.map(({ id }) => id)).toEqual([5, 4, 6]);
    expect(requestsTo('/xmlapi2/thing').at(-1)?.query.id).toBe('4,6');
  });

  it('of a ranking keep their places, whichever of them BGG does not answer', async () => {
    const all = itemOf(await bgg.getRanking('ALL'));
    expect(all.length).toBeGreaterThan(90);
    expect(all.map(({ rank }) => rank)).toEqual(all.map(({ game }) => game.rankBoardgame));
    expect(all.at(-1)?.rank).toBeGreaterThan(all.length);

    const wargames = itemOf(await bgg.getRanking('WARGAMES'));
    const placeIn = ({ game }: RankedGame) =>
      game.ranks.find(({ name }) => name === 'wargames')?.value;
    expect(wargames.length).toBeGreaterThan(30);
    expect(wargames.map(({ rank }) => rank)).toEqual(wargames.map(placeIn));
  });

  it('of a ranking may be none, which another page does not say', async () => {
    expect(itemOf(await bgg.getRanking('CUSTOMISABLE_GAMES'))).toEqual([]);
    service.bgg.next({ match: '/browse/boardgame', status: 200, body: '<html>New look!</html>' });
    const { errors } = await bgg.getRanking('ALL');
    expect(errors).toEqual([{ message: 'unreadable answer', code: null }]);
  });

  it('are grouped by mechanic with the games of the user', async () => {
    const own = (bggId: number) => ({ ...GameRepository.empty(), id: bggId + 100, bggId });
    ownGames = [own(1), own(2)];
    const groups = itemOf(await bgg.getMecanics([1, 2, 3]));
    const names = groups.map(({ name }) => name);
    expect(names).toEqual([...new Set(names)].toSorted());
    const { games } = service.bgg.world;
    for (const { name, games: found } of groups) {
      const expected = [1, 2].filter(id => games.get(id)?.mechanics.some(m => m.name === name));
      expect(found.map(({ bggId }) => bggId)).toEqual(expected);
    }
  });
});

it('says that the application token is missing', async () => {
  const withoutToken = await startBggForTests({ games: 5, settings: { token: null } });
  try {
    const other = new BGGService({
      createHttpClient: withoutToken.newClient,
      cache: memoryCache(),
      games: { getGamesByBGGIds: async () => [] },
    });
    const missing = [{ message: 'no application token', code: null }];
    expect((await other.userCollection('demo')).errors).toEqual(missing);
    expect((await other.searchBoardGames('harbour')).errors).toEqual(missing);
    expect((await other.getBoardGames([1, 2])).errors).toEqual(missing);
    expect(itemOf(await other.login(demo)).logged).toBe(true);
  } finally {
    await withoutToken.close();
  }
});

describe('fan marks', () => {
  it('are set and removed, and what was kept does not outlive the change', async () => {
    const before = itemOf(await bgg.getFan(demo, 2, 1001));
    expect(before.fanid).toBeNull();
    const { fanid } = itemOf(await bgg.setFan(demo, 2));
    expect(itemOf(await bgg.getFan(demo, 2, 1001))).toEqual({
      numfans: before.numfans + 1,
      fanid,
    });
    itemOf(await bgg.deleteFan(demo, fanid, 2));
    expect(itemOf(await bgg.getFan(demo, 2, 1001))).toEqual(before);
  });

  it('are kept for the user they belong to', async () => {
    itemOf(await bgg.setFan(demo, 2));
    const mine = itemOf(await bgg.getFan(demo, 2, 1001));
    service.bgg.requests.length = 0;
    expect(itemOf(await bgg.getFan(demo, 2, 1001))).toEqual(mine);
    expect(service.bgg.requests).toEqual([]);
    const nora = { username: 'nora', password: 'meeple' };
    expect(itemOf(await bgg.getFan(nora, 2, 1004)).fanid).toBeNull();
  });
});

it('finds the game again on the pages that it leads to', async () => {
  const { designers, artists, publishers } = itemOf(await bgg.getBoardGame(2));
  const [designer, artist, publisher] = [designers[0], artists[0], publishers[0]];
  const person = itemOf(await bgg.getBoardGamePerson(designer?.objectId ?? 0));
  const painter = itemOf(await bgg.getBoardGamePerson(artist?.objectId ?? 0));
  const company = itemOf(await bgg.getBoardGameCompany(publisher?.objectId ?? 0));
  expect([person.name, painter.name, company.name]).toEqual([
    designer?.name,
    artist?.name,
    publisher?.name,
  ]);
  const game = expect.objectContaining({ objecttype: 'thing', objectid: '2' });
  expect(person.links.boardgamedesigner).toContainEqual(game);
  expect(painter.links.boardgameartist).toContainEqual(game);
  expect(company.links.boardgame).toContainEqual(game);
});

it('finds the people of forums and plays, who show what they have', async () => {
  const [forum] = itemOf(await bgg.getForumList(2)).items;
  const threads = itemOf(await bgg.getThreadList(forum?.id ?? 0)).items;
  const { plays } = itemOf(await bgg.userPlays('demo'));
  const names = [
    ...threads.map(({ author }) => author),
    ...plays.flatMap(({ players }) => players.map(({ username }) => username)),
  ].filter(Boolean);
  for (const name of new Set(names)) {
    expect(itemOf(await bgg.userCollection(name)).length, name).toBeGreaterThan(0);
  }
});

it('reads every other page that screens show', async () => {
  expect(itemOf(await bgg.getHotness())[0]).toMatchObject({ rank: 1 });
  const name = service.bgg.world.games.get(2)?.name ?? '';
  expect(itemOf(await bgg.searchBoardGames(name, { exact: true }))).toMatchObject([
    { id: 2, name },
  ]);
  expect(itemOf(await bgg.getBoardGameNames(2)).names[0]).toBe(name);

  const [forum] = itemOf(await bgg.getForumList(2)).items;
  const [thread] = itemOf(await bgg.getThreadList(forum?.id ?? 0)).items;
  const { items: articles } = itemOf(await bgg.getArticleList(thread?.id ?? 0));
  expect(articles.length).toBeGreaterThan(0);

  expect(itemOf(await bgg.getBoardGameCompany(1)).name).not.toBe('');
  expect(itemOf(await bgg.getBoardGamePerson(1)).name).not.toBe('');
  expect(itemOf(await bgg.getBoardGameMechanic(2001)).href).not.toBe('');
  expect(itemOf(await bgg.getFansAlsoLike(2)).items.length).toBeGreaterThan(0);
  expect(itemOf(await bgg.getBoardGamePhotos(2)).images.length).toBeGreaterThan(0);

  const { videos, config } = itemOf(await bgg.getBoardGameVideos(2));
  const language = config.languages[0]?.languageid ?? '';
  const filtered = itemOf(await bgg.getBoardGameVideos(2, language)).videos;
  expect(filtered).toEqual(videos.filter(({ languageid }) => languageid === language));
  const [video] = videos;
  expect(itemOf(await bgg.getBoardGameVideoInfo(video?.videoid ?? '')).video.host).toBe('youtube');

  const [file] = itemOf(await bgg.getBoardGameFiles(2)).files;
  const pages = itemOf(await bgg.getBoardGameFilePages(file?.filepageid ?? ''));
  expect(pages.files[0]?.size).toBeGreaterThan(0);
});
