/*
 * Runs `BGGService` against a simulated BGG and checks its answers, its cache and the requests it
 * sends. `service.bgg` logs requests and can be told with `next` to answer coming ones
 * differently, while `changeCache` rewrites kept rows to age or damage them. `itemOf` takes the
 * value out of an answer, and failures are compared through `error`. Many expectations are exact
 * counts, so they need a cache and a request log that hold nothing from an earlier test.
 */
import { describe, expect, it } from 'vitest';
import { BGGService } from '#/bggapi/bgg_service';
import {
  bgg,
  cache,
  changeCache,
  demo,
  disconnected,
  itemOf,
  memoryCache,
  ownGames,
  pauses,
  requestsTo,
  service,
} from '#/bggapi/test_bgg_service';
import { addDays, getDateStringDB, now } from '#/extensions/date_time';
import type { RankedGame } from '#/models/bgg_board_game/ranked_game';
import { GameRepository } from '#/models/repository/game_repository';
import { startBggForTests } from '../../fake_bgg/with_relay';

describe('one game', () => {
  // Loads game 2 so that it is in the cache, dates its row back and empties the log. The order
  // matters: requests made while preparing must not be counted afterwards.
  const keep = async (daysAgo: number) => {
    itemOf(await bgg.getBoardGame(2));
    changeCache(row => ({ ...row, dateTime: getDateStringDB(addDays(now(), -daysAgo)) }));
    service.bgg.requests.length = 0;
  };

  it('comes from the cache for a week and is then renewed', async () => {
    // Seven days is the last age that `preferCached` trusts, as it compares with `<=`; eight days,
    // further down, is the first that it does not.
    await keep(7);
    const kept = itemOf(await bgg.getBoardGame(2));
    expect(kept).toMatchObject({ id: 2, type: 'boardgame' });
    expect(service.bgg.requests).toEqual([]);

    await keep(8);
    expect(itemOf(await bgg.getBoardGame(2))).toEqual(kept);
    expect(service.bgg.requests).toHaveLength(1);
    // A single date shows that the new answer has replaced the old row and was not added beside
    // it.
    expect(cache.map(({ dateTime }) => dateTime)).toEqual([getDateStringDB(now())]);
  });

  it('still shows without connection, however old it is', async () => {
    // At 14 days a new answer is tried first, and the kept one is returned only because that
    // fails. Game 3 was never kept, so its failure reaches the caller.
    await keep(14);
    expect(itemOf(await disconnected().getBoardGame(2)).id).toBe(2);
    expect((await disconnected().getBoardGame(3)).error).toEqual({ kind: 'NO_ANSWER' });
  });

  it('is asked for again when what was kept cannot be read', async () => {
    await keep(0);
    // Renaming a field makes the kept data unreadable, which `readEntry` reports as null. The row
    // is of today, so its age cannot be the reason for the new request.
    changeCache(row => ({ ...row, data: row.data.replace('"age"', '"years"') }));
    expect(itemOf(await bgg.getBoardGame(2)).id).toBe(2);
    expect(cache[0]?.data).toContain('"age"');
  });

  it('is there although a full device cannot keep it', async () => {
    // `saveInCache` catches this rejection, so the game that was loaded is still returned.
    const addCache = () => Promise.reject(new Error('No room'));
    const full = new BGGService({
      createHttpClient: service.newClient,
      cache: { ...memoryCache(), addCache },
      games: { getGamesByBGGIds: async () => [] },
    });
    expect(itemOf(await full.getBoardGame(2)).id).toBe(2);
  });

  it('is not kept when BGG does not know it', async () => {
    // The answer has no item for this id, which `readFirstItem` turns into NOT_THERE. Nothing may
    // be kept then, or the failure would outlast the moment.
    expect((await bgg.getBoardGame(4711)).error).toEqual({ kind: 'NOT_THERE' });
    expect(cache).toEqual([]);
  });
});

describe('many games', () => {
  // Counts down from 1000 to 1, so an answer sorted by id would not pass for the order asked for.
  const ids = Array.from({ length: 1000 }, (_, i) => 1000 - i);

  it('come in the order asked for, with pauses when BGG wants fewer requests', async () => {
    service.bgg.next({ match: '/xmlapi2/thing', status: 429, times: 4 });
    const games = itemOf(await bgg.getBoardGames(ids));
    expect(games.map(({ id }) => id)).toEqual(ids);
    expect(pauses).toHaveLength(4);
    // 1000 ids in parts of 20 make 50 requests, and the 4 refused ones are sent again: 54 in all,
    // with one pause for each refusal.
    expect(requestsTo('/xmlapi2/thing')).toHaveLength(54);
  });

  it('keep what was answered when a part fails', async () => {
    // The second part of 20 ids, 980 down to 961. Matching its exact id list makes this part fail
    // and no other.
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
          // Counts a request from its start until its promise settles, whether it succeeds or
          // fails, and remembers the highest number seen.
          most = Math.max(most, ++running);
          return client.send(request).finally(() => running--);
        },
      }),
      cache: memoryCache(),
      games: { getGamesByBGGIds: async () => [] },
    });
    // 200 ids make 10 parts, enough to go beyond the limit of 3 if nothing held them back.
    itemOf(await counting.getBoardGames(ids.slice(0, 200)));
    expect(most).toBe(3);
  });

  it('are given up when BGG keeps refusing', async () => {
    service.bgg.next({ match: '/xmlapi2/thing', status: 429, times: 1000 });
    expect((await bgg.getBoardGames(ids)).error).toEqual({ kind: 'TOO_MANY_REQUESTS' });
    // Fewer requests than the 50 parts: once BGG keeps refusing, the remaining parts are not
    // tried.
    expect(requestsTo('/xmlapi2/thing')).toHaveLength(15);
  });

  it('come from the cache whatever their age, and only the others from BGG', async () => {
    itemOf(await bgg.getBoardGame(5));
    // Far older than the week that a single game is trusted for, yet still used here.
    changeCache(row => ({ ...row, dateTime: '2020-01-01' }));
    const games = await bgg.getBoardGamesUsingCacheIfPossible([4, 5, 6]);
    // The kept game comes first and the loaded ones follow, so this method does not keep the order
    // asked for.
    expect(games.map(({ id }) => id)).toEqual([5, 4, 6]);
    expect(requestsTo('/xmlapi2/thing').at(-1)?.query.id).toBe('4,6');
  });

  it('of a ranking keep their places, whichever of them BGG does not answer', async () => {
    const all = itemOf(await bgg.getRanking('ALL'));
    expect(all.length).toBeGreaterThan(90);
    expect(all.map(({ rank }) => rank)).toEqual(all.map(({ game }) => game.rankBoardgame));
    // The last place is higher than the number of games, so some are missing from the list and the
    // others were not renumbered to close the gaps.
    expect(all.at(-1)?.rank).toBeGreaterThan(all.length);

    const wargames = itemOf(await bgg.getRanking('WARGAMES'));
    // Within a category the place must be the one from that category's own entry in `ranks`, not
    // the place among all games.
    const placeIn = ({ game }: RankedGame) =>
      game.ranks.find(({ name }) => name === 'wargames')?.value;
    expect(wargames.length).toBeGreaterThan(30);
    expect(wargames.map(({ rank }) => rank)).toEqual(wargames.map(placeIn));
  });

  it('of a ranking may be none, which another page does not say', async () => {
    expect(itemOf(await bgg.getRanking('CUSTOMISABLE_GAMES'))).toEqual([]);
    // A successful status with a page that has no ranking in it must be an error; read as an empty
    // list, it would look like a ranking without games.
    service.bgg.next({ match: '/browse/boardgame', status: 200, body: '<html>New look!</html>' });
    expect((await bgg.getRanking('ALL')).error).toEqual({ kind: 'UNREADABLE' });
  });

  it('are grouped by mechanic with the games of the user', async () => {
    // Makes the id in the database differ from the BGG id, so that mixing up the two would show.
    const own = (bggId: number) => ({ ...GameRepository.empty(), id: bggId + 100, bggId });
    // Game 3 is asked for below but not owned, so it must not appear in any group.
    ownGames.push(own(1), own(2));
    const groups = itemOf(await bgg.getMecanics([1, 2, 3]));
    const names = groups.map(({ name }) => name);
    // Holds only if no name occurs twice and the names are sorted.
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
    const missing = { kind: 'NO_TOKEN' };
    expect((await other.userCollection('demo')).error).toEqual(missing);
    expect((await other.searchBoardGames('harbour')).error).toEqual(missing);
    expect((await other.getBoardGames([1, 2])).error).toEqual(missing);
    // Logging in works without the token, unlike the three requests above.
    itemOf(await other.login(demo));
  } finally {
    // Closes the extra server even when an expectation above has failed.
    await withoutToken.close();
  }
});

describe('fan marks', () => {
  it('are set and removed, and what was kept does not outlive the change', async () => {
    const before = itemOf(await bgg.getFan(demo, 2, 1001));
    expect(before.fanid).toBeNull();
    const { fanid } = itemOf(await bgg.setFan(demo, 2));
    // The first `getFan` may have left a row in the cache. The count can only be one higher if
    // `setFan` made that row unusable.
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
    // From here on the log must stay empty, which proves that the next answer comes from the
    // cache.
    service.bgg.requests.length = 0;
    expect(itemOf(await bgg.getFan(demo, 2, 1001))).toEqual(mine);
    expect(service.bgg.requests).toEqual([]);
    const nora = { username: 'nora', password: 'meeple' };
    // Another user asks about the same game while the first one's mark is kept, and must not be
    // given that mark.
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
  // The pages give object ids as text, hence '2' here and the number 2 in the request.
  const game = expect.objectContaining({ objecttype: 'thing', objectid: '2' });
  expect(person.links.boardgamedesigner).toContainEqual(game);
  expect(painter.links.boardgameartist).toContainEqual(game);
  expect(company.links.boardgame).toContainEqual(game);
});

it('finds the people of forums and plays, who show what they have', async () => {
  const [forum] = itemOf(await bgg.getForumList(2)).items;
  const threads = itemOf(await bgg.getThreadList(forum?.id ?? 0)).items;
  const { plays } = itemOf(await bgg.userPlays('demo'));
  // `filter(Boolean)` removes the empty names of players who have no account, and the `Set` below
  // asks for each user once.
  const names = [
    ...threads.map(({ author }) => author),
    ...plays.flatMap(({ players }) => players.map(({ username }) => username)),
  ].filter(Boolean);
  for (const name of new Set(names)) {
    // The name is passed as the message, so a failure tells whose collection was empty.
    expect(itemOf(await bgg.userCollection(name)).length, name).toBeGreaterThan(0);
  }
});

it('reads every other page that screens show', async () => {
  expect(itemOf(await bgg.getHotness())[0]).toMatchObject({ rank: 1 });
  // The expected name is taken from the simulated data, so the test does not depend on a fixed
  // title.
  const name = service.bgg.world.games.get(2)?.name ?? '';
  expect(itemOf(await bgg.searchBoardGames(name, { exact: true }))).toMatchObject([
    { id: 2, name },
  ]);
  expect(itemOf(await bgg.getBoardGameNames(2)).names[0]).toBe(name);

  // Each step needs an id from the one before: game, forum, thread, articles. An empty list on the
  // way leads to id 0.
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
  // Filtering by BGG has to give the same videos, in the same order, as filtering the complete
  // list here.
  expect(filtered).toEqual(videos.filter(({ languageid }) => languageid === language));
  const [video] = videos;
  expect(itemOf(await bgg.getBoardGameVideoInfo(video?.videoid ?? '')).video.host).toBe('youtube');

  const [file] = itemOf(await bgg.getBoardGameFiles(2)).files;
  const pages = itemOf(await bgg.getBoardGameFilePages(file?.filepageid ?? ''));
  expect(pages.files[0]?.size).toBeGreaterThan(0);
});
