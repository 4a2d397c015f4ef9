/*
 * Runs the BGG service against a simulated BGG and checks what callers get back, what was sent and
 * how long the service waited. `service.bgg.next` prepares the answer to the next matching
 * request, or to several with `times`, and `service.bgg.world` holds the accounts that requests
 * change. `requestsTo` gives the requests sent to one address, and `pauses` collects the waits in
 * milliseconds instead of spending them. These records and the session are shared by everything
 * within a test, so the exact counts hold only if a test starts without leftovers from another.
 */
import { inspect } from 'node:util';
import { describe, expect, it } from 'vitest';
import {
  bgg,
  demo,
  disconnected,
  game,
  itemOf,
  logged,
  pauses,
  play,
  requestsTo,
  service,
} from '#/bggapi/test_bgg_service';
import type { PlayState } from '#/models/play_state';
import { EitherRef } from '#/models/responses/either_ref';

describe('signing in', () => {
  // `postLogin` raises an error only for 429 and for 500 and above. Other statuses come back as
  // plain answers, so the session has to recognise wrong credentials itself.
  it('tells wrong credentials, too many attempts, a broken service and no connection apart', async () => {
    itemOf(await bgg.login(demo));
    const wrong = { username: 'demo', password: 'not-the-password' };
    expect((await bgg.login(wrong)).error).toEqual({ kind: 'NO_LOGIN' });
    expect((await bgg.getProfile(null)).error).toEqual({ kind: 'NO_LOGIN' });
    // A prepared answer serves one request unless `times` says more, so it has to be set again
    // before each login that should fail.
    service.bgg.next({ match: '/login/api/v1', status: 429 });
    expect((await bgg.login(demo)).error).toEqual({ kind: 'TOO_MANY_REQUESTS' });
    service.bgg.next({ match: '/login/api/v1', status: 503 });
    expect((await bgg.login(demo)).error).toEqual({ kind: 'NO_ANSWER' });
    expect((await disconnected().login(demo)).error).toEqual({ kind: 'NO_ANSWER' });
  });

  it('is not to blame when BGG keeps a public page to itself', async () => {
    // The ranking page is asked for without credentials, and `getRanking` calls `guard` without
    // `asUser`. A 401 must therefore not become NO_LOGIN, which would blame a password that was
    // never sent.
    service.bgg.next({ match: '/browse/boardgame', status: 401 });
    expect((await bgg.getRanking('ALL')).error).toEqual({ kind: 'NO_ANSWER' });
  });

  it('is not fooled by an accepted request that signs nobody in', async () => {
    const headers = { 'set-cookie': 'visitor=1' };
    // Status 200 alone proves no sign-in. An answer with only an unrelated cookie counts as
    // refused credentials, one without any cookie as no usable answer.
    service.bgg.next({ match: '/login/api/v1', status: 200, headers });
    expect((await bgg.login(demo)).error).toEqual({ kind: 'NO_LOGIN' });
    service.bgg.next({ match: '/login/api/v1', status: 200 });
    expect((await bgg.login(demo)).error).toEqual({ kind: 'NO_ANSWER' });
  });

  it('writes the password into no log and no address', async () => {
    const user = { username: 'demo', password: 'Secret-7351' };
    service.bgg.next({ match: '/login/api/v1', status: 500 });
    await bgg.updatePlay(user, play());
    service.bgg.next({ match: '/login/api/v1', status: 302, headers: { location: 'http://a.b/' } });
    await bgg.getProfile(user);
    await bgg.login(user);
    // By default `inspect` stops after a few levels, which could hide a password deep inside a
    // logged error. Hence the greater depth.
    const texts = [
      ...logged.map(value => inspect(value, { depth: 10 })),
      ...service.log,
      JSON.stringify(service.bgg.requests),
    ];
    // With an empty log the next check would pass without proving anything.
    expect(logged.length).toBeGreaterThan(0);
    // Only the digits are searched for, because they stay the same when the other characters of
    // the password are escaped.
    expect(texts.join('\n')).not.toContain('7351');
  });

  it('happens once for all that is done in the name of one user, side by side or not', async () => {
    // All three start before there is a session, so they have to wait for the same sign-in instead
    // of each sending their own.
    await Promise.all([bgg.getProfile(demo), bgg.updatePlay(demo, play()), bgg.addGame(demo, 7)]);
    itemOf(await bgg.setFan(demo, 3));
    expect(requestsTo('/login/api/v1')).toHaveLength(1);
    // A session belongs to one user: another name needs a second sign-in, even with the same
    // password.
    itemOf(await bgg.getProfile({ ...demo, username: 'nora' }));
    expect(requestsTo('/login/api/v1')).toHaveLength(2);
  });

  it('happens again when BGG has ended the session, and only then', async () => {
    const before = service.bgg.world.accounts[0]?.plays.length ?? 0;
    itemOf(await bgg.updatePlay(demo, play()));
    service.bgg.expire();
    itemOf(await bgg.updatePlay(demo, play()));
    // Two saves give exactly two more plays. The save that met the ended session was repeated
    // after the new sign-in, and it was not stored twice.
    expect(service.bgg.world.accounts[0]?.plays).toHaveLength(before + 2);
    service.bgg.expire();
    itemOf(await bgg.getProfile(demo));
    expect(requestsTo('/login/api/v1')).toHaveLength(3);
    // A refusal by BGG is no sign of an ended session, so the count of sign-ins stays at three:
    // the first one and one after each `expire`.
    const { error } = await bgg.deletePlay(demo, 4711);
    expect(error).toEqual({ kind: 'REFUSED', message: 'Invalid play' });
    expect(requestsTo('/login/api/v1')).toHaveLength(3);
  });

  it('is not tried again with a refused password, but with the same one if the user wishes', async () => {
    const account = service.bgg.world.accounts[0];
    if (account) account.password = 'changed';
    // The second try is answered from memory: the refused credentials are not sent again, so one
    // sign-in request is counted for two failures.
    for (const _ of [1, 2])
      expect((await bgg.getProfile(demo)).error).toEqual({ kind: 'NO_LOGIN' });
    expect(requestsTo('/login/api/v1')).toHaveLength(1);
    if (account) account.password = demo.password;
    // An explicit `login` asks BGG even with credentials that were refused before, and its success
    // lets later calls through again.
    itemOf(await bgg.login(demo));
    itemOf(await bgg.getProfile(demo));
  });

  it('reads who the user is', async () => {
    // The redirect sets a session cookie of its own. The profile must still be that of the demo
    // user, not of a guest.
    const headers = { location: '/login/api/v1', 'set-cookie': 'SessionID=guest' };
    service.bgg.next({ match: '/login/api/v1', status: 307, headers });
    expect(itemOf(await bgg.getProfile(demo))).toEqual({ userid: 1001 });
  });
});

describe('plays', () => {
  const player = (values: object) => ({ isAnonymous: false, isAutoma: false, ...values });
  // The second player is both anonymous and an automa, and is sent as "Anonymous player", so
  // anonymity wins. The names x and y must not reach BGG, and a `winner` of null is sent as 0,
  // like false.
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

    // With the id from the first save, BGG replaces the play, so the log stays at one more than
    // before. The ampersand and quotes show that notes survive the form encoding.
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
    // Comparing a list of pairs also checks the order and that nothing else is sent. A `bggPlayId`
    // of 0 means a new play, so there is no `playid` field.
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
    ['a refusal', '{"error":"Invalid item"}', { kind: 'REFUSED', message: 'Invalid item' }],
    ['a page', '<!DOCTYPE html><html>Sign in</html>', { kind: 'LOST' }],
    ['a message box', '<div class="messagebox error">Try again later</div>', { kind: 'LOST' }],
    ['a text', 'The database is busy. Please try again later.', { kind: 'LOST' }],
    ['nothing', '', { kind: 'LOST' }],
  ])('and games are not taken for saved or deleted after %s', async (_, body, error) => {
    // All these bodies come with status 200, which `BGGHttp` accepts, so only the body can tell a
    // failure. `times` matches the number of calls below, as none of them is tried again.
    service.bgg.next({ match: '/geekplay.php', status: 200, body, times: 2 });
    expect((await bgg.updatePlay(demo, play())).error).toEqual(error);
    expect((await bgg.deletePlay(demo, 1)).error).toEqual(error);
    service.bgg.next({ match: '/geekcollection.php', status: 200, body, times: 3 });
    expect((await bgg.addGame(demo, 1)).error).toEqual(error);
    // With its default parts `updateGame` would send the comment first and stop there. Naming only
    // `status` puts the answer to the status form to the test.
    expect((await bgg.updateGame(demo, game({ bggCollId: 5 }), ['status'])).error).toEqual(error);
    expect((await bgg.deleteGame(demo, 1, 5)).error).toEqual(error);
  });

  it.each([
    ['"77"', 77],
    ['77', 77],
    ['"none"', null],
  ])('keep the id that BGG names as %s', async (playid, playId) => {
    // The id is inserted as raw JSON, so it arrives as a string or as a number. One that is not
    // numeric becomes null, yet the save still counts as done.
    service.bgg.next({ match: '/geekplay.php', status: 200, body: `{"playid":${playid}}` });
    expect(itemOf(await bgg.updatePlay(demo, play()))).toEqual({ playId });
  });

  it('are not sent with refused credentials, nor for a game that BGG does not know', async () => {
    const wrong = { username: 'demo', password: 'wrong' };
    expect((await bgg.updatePlay(wrong, play())).error).toEqual({ kind: 'NO_LOGIN' });
    // A `bggId` of 0 is turned away before the session is asked, so this play causes no request at
    // all.
    const ownGame = play({ game: game({ bggId: 0 }) });
    expect(EitherRef.hasErrors(await bgg.updatePlay(demo, ownGame))).toBe(true);
    expect(requestsTo('/geekplay.php')).toEqual([]);
  });

  it('are read from all pages, over pages that fail on the way', async () => {
    service.bgg.next({ match: '/xmlapi2/plays?page=2', status: 500, times: 2 });
    const { items: plays, total } = itemOf(await bgg.userAllPagesPlays('demo'));
    expect(total).toBe(230);
    expect(plays).toHaveLength(230);
    expect(new Set(plays.map(({ id }) => id)).size).toBe(230);
    // Undated plays exist on BGG, and every date must be one.
    expect(plays.at(-1)?.date).toBe('1970-01-01');
    // Page 2 fails twice and succeeds at the third try, with 3000 ms before each new try. The
    // other pages add no wait.
    expect(pauses).toEqual([3000, 3000]);

    expect(itemOf(await bgg.userAllPagesPlays('newcomer'))).toEqual({ items: [], total: 0 });
  });

  it('are an error when a page stays out of reach', async () => {
    // One page that keeps failing spoils the whole result: a shorter list would look like a
    // complete log.
    service.bgg.next({ match: '/xmlapi2/plays?page=3', status: 500, times: 5 });
    expect((await bgg.userAllPagesPlays('demo')).error).toEqual({ kind: 'NO_ANSWER' });
  });
});

describe('the collection', () => {
  it('is read once BGG has prepared it, a game owned twice with both entries', async () => {
    const items = itemOf(await bgg.userCollection('demo'));
    // The first answer only says that BGG is still preparing the list, which costs one wait of
    // 5000 ms before the second try.
    expect(pauses).toEqual([5000]);
    expect(items).toHaveLength(250);
    // Entries are told apart by `collid`, not by game, so merging them by game id would lose a
    // copy.
    expect(items.filter(({ id }) => id === 1).map(({ collid }) => collid)).toHaveLength(2);
  });

  it('is given up after five tries, at once for an unknown user', async () => {
    expect((await bgg.userCollection('patience')).error).toEqual({ kind: 'PREPARING' });
    // Five tries have four waits between them, as there is none after the last.
    expect(pauses).toHaveLength(4);
    // The array is emptied in place because the service's `pause` keeps writing to this same one.
    pauses.length = 0;
    expect((await bgg.userCollection('nobody')).error).toEqual({
      kind: 'REFUSED',
      message: 'Invalid username specified',
    });
    expect(pauses).toEqual([]);
  });

  it('takes in a game, its notes, rating and status, and gives it back', async () => {
    const account = service.bgg.world.accounts[0];
    itemOf(await bgg.addGame(demo, 999));
    // `addGame` does not return the id of the new entry, so it is read from the simulated account.
    // Without an id `updateGame` would send nothing and answer NOT_THERE.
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
    // The first request comes from `addGame` and names no field. The other three are the parts of
    // `updateGame` in their fixed order.
    expect(sent.map(fields => Object.fromEntries(fields).fieldname)).toEqual([
      undefined,
      'comment',
      'rating',
      'status',
    ]);
    // Ratings are sent with two decimals, so 7.5 becomes 7.50.
    expect(sent[2]?.at(-1)).toEqual(['rating', '7.50']);
    // After six leading fields the status form names every flag, also those that are false such as
    // `want`. The missing wishlist priority was stored as 3 above.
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
    // The comment goes first and is refused, which raises an error inside the action. The rating
    // of 8 and the status are then never sent, hence the single request.
    const result = await bgg.updateGame(demo, game({ bggId: 1, bggCollId: 5, myRating: 8 }));
    expect(result.error).toEqual({ kind: 'REFUSED', message: 'Invalid collection item' });
    expect(requestsTo('/geekcollection.php')).toHaveLength(1);
  });
});
