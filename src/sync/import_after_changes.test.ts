/*
 * Runs the app's real import and upload against a fake BGG and checks that edits made on either
 * side survive each other. A test changes the log through the app's own modules and changes BGG by
 * assigning to the objects of `demo`, then imports and compares both. Uploads run in the
 * background, so `allSent` has to be awaited before BGG or a mock is changed again, and
 * `eventually` waits for what an import sends afterwards. Older logs are imitated by restoring a
 * backup whose `bggChanges`, and at times `bggNotes`, are empty. The fake service is shared by all
 * tests, while `demo` and `app` are set again before each.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { eventually } from '#/async/test_eventually';
import { reloadInfoForUpdateBGG } from '#/lists/compare_bgg';
import { GameState } from '#/models/game_state';
import { LocationState } from '#/models/location_state';
import { EitherRef } from '#/models/responses/either_ref';
import { BoardgameModule } from '#/modules/boardgame_module';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { saveLocation } from '#/modules/locations';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { DisconnectedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { PlaysNewState } from '#/store/new_play';
import { UpdateBGGState } from '#/store/update_bgg';
import { findPlayConflicts } from '#/sync/conflicts';
import { performDownloadBGG } from '#/sync/import_bgg';
import { readRemotePlays } from '#/sync/read_remote';
import { allSent } from '#/sync/test_uploads';
import { performUploadBGG } from '#/sync/upload_bgg';
import type { Account, Play, PlayPlayer } from '../../fake_bgg/accounts';
import { bggForTests } from '../../fake_bgg/test_bgg';
import { newId } from '../../fake_bgg/world';

const service = await bggForTests();
let demo: Account;
let app: TestServices;

// Tests replace `app`, `demo.plays` and entries as they like, so both variables are read again
// here and none may keep a reference from an earlier test.
beforeEach(async () => {
  demo = service.bgg.world.accounts[0] as Account;
  app = await testServices(service.newClient);
});

/**
 * The log in the shape that `restoreBackup` takes, so a test can drop some tables from it and put
 * the rest back. Each call reads it again, and a result held from before an import serves as the
 * state to compare with.
 */
const getLog = () => app.repository.backupService.getBackup();
/** The row of a play that BGG has. */
const rowOf = async (play = demo.plays[0]) =>
  (await getLog()).plays.find(({ bggPlayId }) => bggPlayId === play?.id);

test('of a game only the part that was changed is sent', async () => {
  await performDownloadBGG(app);
  const game = await app.repository.gamesService.getGameByBGGId(2);
  const entry = demo.collection.find(({ gameId }) => gameId === 2);
  if (!game || !entry) throw new Error('Nothing was imported');
  // BGG gets a comment and a flag that the log has not seen. An upload of the whole entry would
  // overwrite them with what the last import brought.
  Object.assign(entry, { comment: 'Sleeved', flags: { ...entry.flags, fortrade: true } });
  // The upload changes this very object, so without a copy the entry would be compared with
  // itself.
  const expected = structuredClone(entry);
  service.bgg.requests.length = 0;

  await BoardgameModule.updateMyRating(app, GameState.fromRepository(game), 3.5);

  await eventually(() =>
    expect(entry).toEqual({ ...expected, rating: 3.5, lastmodified: expect.any(String) }),
  );
  // The count starts after the import, where the list was emptied. A further request for a part
  // that nobody changed would make it more than three.
  expect(service.bgg.requests).toHaveLength(3);
});

test('an edit of which BGG has not heard survives the import, and follows afterwards', async () => {
  await performDownloadBGG(app);
  const { playsService, gamesService } = app.repository;
  const game = await gamesService.getGameByBGGId(2);
  const play = await rowOf();
  if (!game || !play) throw new Error('Nothing was imported');

  // The path is kept because the check further down needs it, too: the last request has to be this
  // one.
  const login = { match: '/login/api/v1', status: 503 };
  service.bgg.next({ ...login, times: 3 });
  await BoardgameModule.updateMyRating(app, GameState.fromRepository(game), 3.5);
  await allSent();
  await PlaysModule.update(app, play, tx =>
    tx.playsService.updatePlayNotes(play.id, 'What a comeback'),
  );
  await allSent();
  // The last try got no further than signing in, so the import starts while edits are still
  // waiting.
  expect(service.bgg.requests.at(-1)?.path).toBe(login.match);

  expect(await performDownloadBGG(app)).toBe('completed');
  // BGG still had the old rating when the import read it. The waiting edit has to win here first,
  // and reaches BGG only after that, hence the `eventually` below.
  expect(await gamesService.getGameById(game.id)).toMatchObject({ myRating: 3.5 });
  expect(await playsService.getPlayById(play.id)).toMatchObject({ notes: 'What a comeback' });
  await eventually(() => {
    expect(demo.collection.find(({ gameId }) => gameId === 2)?.rating).toBe(3.5);
    expect(demo.plays.find(({ id }) => id === play.bggPlayId)?.comments).toBe('What a comeback');
  });
});

test('an edit that BGG has but does not list yet survives the import on a journey east', async () => {
  // The time zone belongs to the whole process, so it has to be put back even if an expectation
  // fails on the way.
  onTestFinished(() => void vi.unstubAllEnvs());
  vi.stubEnv('TZ', 'Europe/Madrid');
  await performDownloadBGG(app);
  const { gamesService } = app.repository;
  const game = await gamesService.getGameByBGGId(2);
  const entry = demo.collection.find(({ gameId }) => gameId === 2);
  if (!game || !entry) throw new Error('Nothing was imported');
  const { rating } = entry;
  await BoardgameModule.updateMyRating(app, GameState.fromRepository(game), 3.5);
  await allSent();
  expect(entry.rating).toBe(3.5);

  // The edit did arrive, as the line above shows. Setting the rating back makes the fake list the
  // old value, as BGG does for a while after a change.
  entry.rating = rating;
  // Clocks in Tokyo are seven or eight hours ahead of those in Madrid. If local times without a
  // zone were compared, an edit of a moment ago would look hours old, and the old rating from the
  // list would replace it.
  vi.stubEnv('TZ', 'Asia/Tokyo');
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await gamesService.getGameById(game.id)).toMatchObject({ myRating: 3.5 });
});

// The columns are Lea's first score, the winner expected for Tim's row here, and his win on BGG.
// Tim goes from 20 to 12 here and Lea to 19 there. Against 10 his 12 still won by points, which 12
// to 19 no longer bears out, so nobody is marked. Against 15 he was the winner with fewer points,
// so somebody chose him, and that choice stays.
test.each([
  ['is open again after Tim had won by points', '10', null, false],
  ['stays Tim if he was chosen against the points', '15', 1, true],
])('if two phones have corrected scores, who has won %s', async (_, score, winner, win) => {
  const play = demo.plays.find(({ players }) => players.length === 2) as Play;
  const [tim, lea] = play.players as [PlayPlayer, PlayPlayer];
  Object.assign(tim, { score: '20', win: true });
  Object.assign(lea, { score, win: false });
  await performDownloadBGG(app);
  const row = await rowOf(play);
  if (!row) throw new Error('Nothing was imported');
  // Just the sending of plays fails, so the import below still works while the correction waits.
  const offline = vi.spyOn(app.bgg, 'updatePlay');
  offline.mockResolvedValue(EitherRef.error({ kind: 'NO_ANSWER' }));
  await PlaysModule.update(app, row, async tx => {
    const results = await tx.playsService.getPlayerByPlayId(row.id);
    // Results carry no name here, but Tim is the one with 20 points, as Lea has 10 or 15.
    const result = results.find(({ score }) => score === 20);
    return tx.playsService.updatePlayerPlayScoreAndWinner(result?.id ?? 0, 12, true);
  });
  // The failed try has to be over before the mock goes. Otherwise it could reach BGG ahead of
  // Lea's correction, and there would be nothing left to combine.
  await allSent();
  offline.mockRestore();
  lea.score = '19';

  await performDownloadBGG(app);
  await allSent();
  const results = (await getLog()).playersPlays.filter(({ playId }) => playId === row.id);
  // `winner && 0` is null if the winner is open and 0 if Tim has won, so Lea's row is either open
  // as well or marked as not having won.
  expect(results.map(({ score, winner }) => [score, winner])).toEqual([
    [12, winner],
    [19, winner && 0],
  ]);
  // BGG has Tim's score from this phone and Lea's from the other one: neither correction has
  // undone the other.
  expect(demo.plays.find(({ id }) => id === play.id)?.players).toMatchObject([
    { score: '12', win },
    { score: '19', win: false },
  ]);
});

test('plays that were logged without a connection follow with the next import, once', async () => {
  await performDownloadBGG(app);
  // The import has looked for what was left to send: nothing else signs in from now on.
  await allSent();
  // Which game it is does not matter, as the new plays are told by their comment and not by their
  // game.
  const [game] = await app.repository.gamesService.getGames();
  // Each play is followed by a try to send all that wait.
  service.bgg.next({ match: '/login/api/v1', status: 503, times: 3 });
  for (let i = 0; i < 2; i++) {
    // Waiting for each play on its own makes the second one start its try after the first has
    // failed, so that both are left over together.
    const _play = await PlaysModule.save(app, { ...PlaysNewState.init(), game: game as never });
    await allSent();
  }
  // A play that was saved without notes arrives with this tag as its whole comment, which tells it
  // from those that the account had before.
  const logged = () => demo.plays.filter(({ comments }) => comments === '#Ludorin');
  expect(logged()).toEqual([]);
  // Both new plays are already counted here. If the import failed to recognise one of them after
  // sending it, it would come in again and the number would grow.
  const plays = (await getLog()).plays.length;

  expect(await performDownloadBGG(app)).toBe('completed');
  await eventually(() => expect(logged()).toHaveLength(2));
  // The second import finds the plays both here and on BGG. It must neither send them again nor
  // add rows for them.
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(logged()).toHaveLength(2);
  expect((await getLog()).plays).toHaveLength(plays);
});

test('edits that BGG refuses for good end, are told once, and hold nothing up', async () => {
  const told: string[] = [];
  // Messages to the user are collected instead of shown. The copy of `app` holds for this test, as
  // the next one gets a new one.
  app = { ...app, tell: text => told.push(text) };
  await performDownloadBGG(app);
  const { playsService, gamesService, bggChangesService } = app.repository;
  const rows = (await playsService.getAllPlays()).slice(0, 3);
  const game = await gamesService.getGameByBGGId(2);
  // While updates get no answer the three edits stay in the queue, as a lost connection is no
  // refusal.
  const offline = vi.spyOn(app.bgg, 'updatePlay');
  offline.mockResolvedValue(EitherRef.error({ kind: 'NO_ANSWER' }));
  for (const { id } of rows) {
    await PlaysModule.update(app, { id }, tx => tx.playsService.updatePlayLength(id, 99));
  }
  // This play is added after the three edits. Its arrival below shows that refused changes do not
  // block those behind them.
  const _play = await PlaysModule.save(app, { ...PlaysNewState.init(), game: game as never });
  await allSent();
  offline.mockRestore();
  const gone = new Set(rows.map(({ bggPlayId }) => bggPlayId));
  // The plays vanish from BGG while edits of them are waiting, so sending these can never succeed
  // from now on.
  demo.plays = demo.plays.filter(({ id }) => !gone.has(id));

  expect(await performDownloadBGG(app)).toBe('completed');
  await eventually(() => expect(demo.plays.some(({ gameId }) => gameId === 2)).toBe(true));
  await eventually(async () =>
    expect(await bggChangesService.getChangesToSend('demo')).toEqual([]),
  );
  // One message for each of the three plays. The next import must not add any, which it would if a
  // refused edit were kept and tried again.
  expect(told).toHaveLength(3);
  await performDownloadBGG(app);
  expect(told).toHaveLength(3);
});

test('an edit of a game that has left BGG ends with the next import', async () => {
  await performDownloadBGG(app);
  const { gamesService, bggChangesService } = app.repository;
  const game = await gamesService.getGameByBGGId(2);
  // The entry goes before the edit is made, so the new notes have nothing on BGG to go to.
  demo.collection = demo.collection.filter(({ gameId }) => gameId !== 2);
  await BoardgameModule.updateNotes(app, GameState.fromRepository(game as never), 'Mine');
  await allSent();
  // A single try does not end the change. It is the import, which reads the whole collection, that
  // shows the game to be gone.
  expect(await bggChangesService.getUnsentChanges(['entry'])).toMatchObject([{ entryId: 2 }]);
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await bggChangesService.getUnsentChanges(['entry'])).toEqual([]);
  // The game is hidden, but its row stays and keeps the notes that could not be sent.
  expect(await gamesService.getGameByBGGId(2)).toMatchObject({ visible: 0, notes: 'Mine' });
});

test('what was deleted while signed out leaves BGG, and comes back only when it is added there', async () => {
  await performDownloadBGG(app);
  const { gamesService } = app.repository;
  const [play] = demo.plays;
  const row = await rowOf(play);
  // It is there twice.
  const game = await gamesService.getGameByBGGId(1);
  // Nobody is signed in when the deletions are made, so they have to be remembered until the
  // account is back.
  app.store.dispatch(DisconnectedBGGAction());
  await PlaysModule.delete(app, { id: row?.id ?? 0 });
  await BoardgameModule.delete(app, GameState.fromRepository(game as never));

  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
  // Filters again at each call, because uploads and tests change the collection in between.
  const entries = () => demo.collection.filter(({ gameId }) => gameId === 1);
  // One of the two entries is kept as a model for the one that is added again at the end.
  const [entry] = entries();
  const isVisible = async () => (await gamesService.getGameByBGGId(1))?.visible ?? 0;
  expect(await performDownloadBGG(app)).toBe('completed');
  await eventually(() => expect(demo.plays).not.toContain(play));
  // Deleting the one game here has to take both of its entries off BGG. If one were left, the next
  // import would bring the game back.
  await eventually(() => expect(entries()).toEqual([]));
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await rowOf(play)).toBeUndefined();
  expect(await isVisible()).toBe(0);

  // The same game under another `collid` is a new entry and none of those deleted, so the
  // remembered deletion must not hide it.
  demo.collection.push({ ...(entry as (typeof demo.collection)[number]), collid: 2_000_000 });
  await performDownloadBGG(app);
  expect(await isVisible()).toBe(1);
});

test('what was deleted without a connection does not come back, and leaves BGG afterwards', async () => {
  await performDownloadBGG(app);
  const { gamesService } = app.repository;
  const [play] = demo.plays;
  const played = new Set(demo.plays.map(({ gameId }) => gameId));
  // Games with two entries are left out, so that taking one entry away also takes the game away.
  const entries = demo.collection.filter(({ gameId }, _, all) => {
    return all.filter(other => other.gameId === gameId).length === 1;
  });
  // One that disappears here, and one that stays for its plays.
  const gone = [true, false].map(isPlayed =>
    entries.find(({ gameId }) => played.has(gameId) === isPlayed),
  );
  // The row has to be looked up before the deletion, since there is no way to find its id
  // afterwards.
  const row = await rowOf(play);

  // Each deletion is followed by a try of all that waits, so three of them need up to 1 + 2 + 3 =
  // 6 failures.
  service.bgg.next({ match: '/login/api/v1', status: 503, times: 6 });
  await PlaysModule.delete(app, { id: row?.id ?? 0 });
  await allSent();
  for (const entry of gone) {
    const game = await gamesService.getGameByBGGId(entry?.gameId ?? 0);
    await BoardgameModule.delete(app, GameState.fromRepository(game as never));
    await allSent();
  }
  expect(demo.plays).toContain(play);

  expect(await performDownloadBGG(app)).toBe('completed');
  // Two games are asked for and one row is expected, and `toMatchObject` compares the length as
  // well. The game with plays is left as a hidden row, while the one without plays has no row any
  // more.
  const check = async () => {
    expect(await rowOf(play)).toBeUndefined();
    const rows = await gamesService.getGamesByBGGIds(gone.map(entry => entry?.gameId ?? 0));
    expect(rows).toMatchObject([{ visible: 0 }]);
  };
  // The first check comes right after the import, when BGG may still list what was deleted. The
  // one at the end follows once BGG has let go of it.
  await check();
  await eventually(() => {
    expect(demo.plays).not.toContain(play);
    for (const entry of gone) expect(demo.collection).not.toContain(entry);
  });
  expect(await performDownloadBGG(app)).toBe('completed');
  await check();
});

test('a game of the user’s own that was deleted stays away, though its plays are kept', async () => {
  // `testBackup` numbers rows by their place in the list, so Azul is game 1 and the play refers to
  // it by that id. A `bggId` of 0 means that there is no game on BGG to match it with.
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [{ name: 'Azul', bggId: 0 }],
      plays: [{ playDate: '2024-03-07', gameId: 1 }],
    }),
  );
  const { gamesService } = app.repository;
  const game = await gamesService.getGameById(1);
  await BoardgameModule.delete(app, GameState.fromRepository(game as never));
  await performDownloadBGG(app, { of: 'nora' });
  // The play keeps the row alive, so the row itself has to stay hidden through the import, here
  // that of another account.
  expect(await gamesService.getGameById(1)).toMatchObject({ visible: 0 });
});

test('a game that was added without a connection has the status that the user gave it, and that of BGG', async () => {
  await performDownloadBGG(app);
  const { gamesService } = app.repository;
  const game = await gamesService.getGameByBGGId(2);
  const entry = demo.collection.find(({ gameId }) => gameId === 2);
  if (!game || !entry) throw new Error('Nothing was imported');
  // BGG says owned and not wanted, and below the user says the opposite. Neither side knows of the
  // other when the game is added.
  Object.assign(entry, { flags: { ...entry.flags, own: true, want: false }, comment: 'Sleeved' });
  // Makes the row look like that of a game outside the collection: hidden, without an entry id,
  // status, notes or rating.
  await app.repository.importService.updateGames([
    [game.id, { visible: 0, bggCollId: null, own: 0, notes: null, myRating: 0 }],
  ]);
  // As long as the collection cannot be read, the app cannot learn that BGG has an entry already,
  // and the addition has to wait for the import.
  service.bgg.next({ match: '/xmlapi2/collection', status: 500, times: 5 });
  const flags = { ...entry.flags, own: false, want: true };
  await BoardgameModule.save(app, 2, { ...flags, wishlistpriority: 3 });
  await allSent();

  expect(await performDownloadBGG(app)).toBe('completed');
  // `own` comes from BGG and `want` from the user. The entry id shows that the existing entry was
  // taken up instead of a second one being made.
  expect(await gamesService.getGameById(game.id)).toMatchObject({
    own: 1,
    want: 1,
    notes: 'Sleeved',
    bggCollId: entry.collid,
  });
  const both = { ...flags, own: true };
  await eventually(() => expect(entry).toMatchObject({ flags: both, comment: 'Sleeved' }));
});

test('notes from before the first import stay below BGG’s comment, and get there only with an edit', async () => {
  const { gamesService, backupService } = app.repository;
  await backupService.restoreBackup(
    testBackup({ games: [{ name: 'Azul', bggId: 2, notes: 'Lent to Ida' }] }),
  );
  const entry = demo.collection.find(({ gameId }) => gameId === 2);
  if (!entry) throw new Error('The stand-in lacks the game');
  // Sets the comment on BGG, imports, and gives the game as it is here then. The check after
  // `allSent` makes sure that an import alone sends no notes back.
  const importComment = async (comment: string) => {
    entry.comment = comment;
    expect(await performDownloadBGG(app)).toBe('completed');
    await allSent();
    expect(entry.comment).toBe(comment);
    return GameState.fromRepository((await gamesService.getGameById(1)) as never);
  };
  // BGG's comment comes first, then a divider, then what was here before.
  expect((await importComment('Sleeved')).notes).toBe('Sleeved\n\n· · ·\n\nLent to Ida');

  // The log is replaced by its own backup, so the border between BGG's part and the user's part
  // has to be kept in the log and not just in memory.
  await backupService.restoreBackup(await getLog());
  const game = await importComment('Sold');
  // Only the upper part is exchanged. If the whole text had been taken for the user's own,
  // 'Sleeved' would still stand below 'Sold'.
  expect(game.notes).toBe('Sold\n\n· · ·\n\nLent to Ida');

  const edited = `${game.notes} in May`;
  await BoardgameModule.updateNotes(app, game, edited);
  // The notes span several lines, so the pattern needs the `s` flag for its dot to match line
  // breaks.
  await eventually(() => expect(entry.comment).toMatch(/^Sold.*Lent to Ida in May$/s));
  await allSent();
  await backupService.restoreBackup(await getLog());
  // After the edit the whole text is BGG's comment, including what had been private. A change made
  // there in the lower part therefore replaces it here, and 'Lent to Ida' must not be added below
  // once more.
  const changedThere = edited.replace('Lent to Ida', 'Back');
  expect((await importComment(changedThere)).notes).toBe(changedThere);
});

// The edits are functions because `app` is not set until the hook has run, after this table has
// been built.
test.each<[string, (game: GameState) => Promise<unknown>]>([
  ['as it was', async () => {}],
  ['after other notes', game => BoardgameModule.updateNotes(app, game, 'Lent to Ida')],
  [
    'after a second thought',
    async game => {
      // The rating ends at 8, which the row had before. Although nothing seems changed in the end,
      // 8 still has to get to BGG, which has no rating.
      await BoardgameModule.updateMyRating(app, game, 3);
      await BoardgameModule.updateMyRating(app, game, 8);
    },
  ],
])('a rating and notes of an older log survive the import %s', async (_, edit) => {
  await performDownloadBGG(app);
  await allSent();
  const { backupService, gamesService, importService } = app.repository;
  // Without `bggChanges` and `bggNotes` nothing tells which values were the user's and which came
  // from BGG.
  await backupService.restoreBackup({ ...(await getLog()), bggChanges: [], bggNotes: [] });
  const entry = demo.collection.find(({ gameId }) => gameId === 2);
  const row = await gamesService.getGameByBGGId(2);
  if (!entry || !row) throw new Error('Nothing was imported');
  Object.assign(entry, { rating: null, comment: 'Sleeved' });
  await importService.updateGames([[row.id, { myRating: 8, notes: 'Lent to Ida' }]]);
  // The edit cannot read the entries on BGG and has to wait, so the import meets it unsent.
  const offline = vi.spyOn(app.bgg, 'userEntries');
  offline.mockResolvedValue(EitherRef.error({ kind: 'NO_ANSWER' }));
  await edit(GameState.fromRepository((await gamesService.getGameById(row.id)) as never));
  await allSent();
  offline.mockRestore();

  expect(await performDownloadBGG(app)).toBe('completed');
  await allSent();
  expect(entry.rating).toBe(8);
  // The second import reads what the first one sent. It must keep the rating and must not take the
  // combined notes apart.
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await gamesService.getGameById(row.id)).toMatchObject({
    myRating: 8,
    notes: expect.stringMatching(/^Sleeved.*Lent to Ida$/s),
  });
  await reloadInfoForUpdateBGG(app);
  // The comparison screen has to agree, too: after all this it may find no difference between the
  // two collections.
  expect(UpdateBGGState.hasSameEntries(app.store.getState().updateBGG)).toBe(true);
});

test('two comments on a game that became one stay one while BGG’s lists lag behind', async () => {
  await performDownloadBGG(app);
  const { gamesService } = app.repository;
  const game = await gamesService.getGameByBGGId(2);
  const entry = demo.collection.find(({ gameId }) => gameId === 2);
  if (!game || !entry) throw new Error('Nothing was imported');
  entry.comment = 'Sleeved';
  // From here on the lists of the fake are behind what was sent to it, so the import below still
  // reads the old comment.
  service.bgg.lag();
  await BoardgameModule.updateNotes(app, GameState.fromRepository(game), 'Missing a pawn');
  const both = /^Sleeved.*Missing a pawn$/s;
  await eventually(() => expect(entry.comment).toMatch(both));
  await allSent();
  // The list offers 'Sleeved' alone, without the pawn. Taking that for a newer comment would lose
  // the user's part, or combine the two a second time.
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await gamesService.getGameById(game.id)).toMatchObject({
    notes: expect.stringMatching(both),
  });
});

test('a comment and a rating that were taken out on BGG go here, too, and leave what is only here', async () => {
  const { gamesService, backupService } = app.repository;
  await backupService.restoreBackup(
    testBackup({ games: [{ name: 'Azul', bggId: 2, notes: 'Lent to Ida' }] }),
  );
  const entry = demo.collection.find(({ gameId }) => gameId === 2);
  if (!entry) throw new Error('The stand-in lacks the game');
  // Gives notes and rating as the row has them after an import, with the same comment and rating
  // first set on BGG.
  const importEntry = async (comment: string, rating: number | null) => {
    Object.assign(entry, { comment, rating });
    expect(await performDownloadBGG(app)).toBe('completed');
    const { notes, myRating } = (await gamesService.getGameById(1)) ?? {};
    return [notes, myRating];
  };
  expect(await importEntry('', null)).toEqual(['Lent to Ida', null]);
  expect(await importEntry('Sleeved', 7)).toEqual([expect.stringMatching(/^Sleeved/), 7]);
  // 'Lent to Ida' was never part of BGG's comment, so it outlives that comment. The rating ends as
  // 0 and not null, because there was one that has been taken out.
  expect(await importEntry('', null)).toEqual(['Lent to Ida', 0]);
});

test('what was edited while signed out survives the import after the next sign-in', async () => {
  await performDownloadBGG(app);
  const { playsService, gamesService } = app.repository;
  const game = await gamesService.getGameByBGGId(2);
  const play = await rowOf();
  if (!game || !play) throw new Error('Nothing was imported');
  app.store.dispatch(DisconnectedBGGAction());
  await BoardgameModule.updateNotes(app, GameState.fromRepository(game), 'Missing a pawn');
  await PlaysModule.update(app, play, tx =>
    tx.playsService.updatePlayNotes(play.id, 'What a comeback'),
  );
  // Nothing can be sent without an account, but the tries have to end before the sign-in below, or
  // they would mix with the import.
  await allSent();

  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await gamesService.getGameById(game.id)).toMatchObject({ notes: 'Missing a pawn' });
  expect(await playsService.getPlayById(play.id)).toMatchObject({ notes: 'What a comeback' });
});

test('a play that waits follows its account to a new name, and so does its owner', async () => {
  await performDownloadBGG(app);
  await allSent();
  const [game] = await app.repository.gamesService.getGames();
  app.store.dispatch(DisconnectedBGGAction());
  const _play = await PlaysModule.save(app, { ...PlaysNewState.init(), game: game as never });
  const { plays, players } = await getLog();
  // Taken while the new play is still only here, so exactly one more is expected later.
  const there = demo.plays.length;

  const username = 'demo_of_old';
  // The former name also stands at the seats of the plays. Both have to change, as they do when
  // BGG renames an account.
  const seats = demo.plays.flatMap(play => play.players);
  for (const each of [demo, ...seats]) if (each.username === 'demo') each.username = username;
  app.store.dispatch(UsernameCollectionBGGAction({ username, password: 'meeple' }));
  // The account has a name that the log does not know, so the import asks whether it is the same
  // one, and the answer here is yes.
  expect(await performDownloadBGG(app, { confirm: async () => true })).toBe('completed');
  await allSent();
  expect(demo.plays).toHaveLength(there + 1);
  const after = await getLog();
  expect(after.plays).toHaveLength(plays.length);
  // The owner was found again under the new name. Otherwise a second person would have been added.
  expect(after.players).toHaveLength(players.length);
  expect(await performDownloadBGG(app)).toBe('completed');
});

test('what somebody else edits in an older log belongs to its account all the same', async () => {
  await performDownloadBGG(app);
  const { backupService, gamesService, playersService } = app.repository;
  // Nora's row is a copy of the owner's with an id of its own and `me` off, so that the log knows
  // the second account as another person.
  const nora = { ...(await playersService.getPlayerMe()), id: 4711, me: 0, bggUsername: 'nora' };
  const rows = await getLog();
  const players = [...rows.players, { ...nora, name: 'Nora W.' }] as typeof rows.players;
  await backupService.restoreBackup({ ...rows, players, bggChanges: [], bggNotes: [] });
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'nora', password: 'meeple' }));
  const play = await rowOf();
  const game = await gamesService.getGameByBGGId(2);
  if (!play || !game) throw new Error('Nothing was imported');
  // Nora is signed in, but the play and the game came from the account of `demo`. The edits must
  // wait for that account and not go to hers.
  await PlaysModule.update(app, play, tx => tx.playsService.updatePlayNotes(play.id, 'Close'));
  await BoardgameModule.updateMyRating(app, GameState.fromRepository(game), 3.5);
  await allSent();
  // An upload asks this before it goes on with plays that seem to be gone. For Nora's account
  // there must be nothing to ask, as the plays here are not hers.
  const areDeleted = vi.fn(async () => null);
  expect(await performUploadBGG(app, areDeleted)).toBe('completed');
  expect(areDeleted).not.toHaveBeenCalled();

  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
  expect(await performDownloadBGG(app, { confirm: async () => true })).toBe('completed');
  await allSent();
  expect(demo.plays.find(({ id }) => id === play.bggPlayId)?.comments).toMatch(/Close/);
  expect(demo.collection.find(({ gameId }) => gameId === 2)).toMatchObject({ rating: 3.5 });
  // Signing in as `demo` again must not turn Nora into the owner or give her row another username.
  expect(await playersService.getPlayersByIds([4711])).toMatchObject([{ bggUsername: 'nora' }]);
});

test('a log of an older version keeps the names and scores that were changed here', async () => {
  await performDownloadBGG(app);
  const { backupService, importService, locationsService, playersService } = app.repository;
  const { bggChanges: _, bggNotes: __, ...rows } = await getLog();
  await backupService.restoreBackup({ ...rows, bggChanges: [], bggNotes: [] });
  const play = demo.plays.find(({ location, players }) => location && players.length > 2);
  const row = await rowOf(play);
  const [place] = await locationsService.getLocationsByIds([row?.locationId ?? 0]);
  const people = await playersService.getPlayers();
  const results = rows.playersPlays.filter(({ playId }) => playId === row?.id);
  // The first person at that table who is not the owner, since the owner could be recognised by
  // the account instead of the name.
  const friend = people.find(({ id, me }) => !me && results.some(each => each.playerId === id));
  const result = results.find(({ playerId }) => playerId === friend?.id);
  if (!place || !friend || !result) throw new Error('The play has no place or no friend');
  // The rows are changed through the services, without the modules that pass edits on to BGG.
  await locationsService.updateLocation({ ...place, name: 'Our new kitchen' });
  await playersService.updatePlayer({ ...friend, name: 'Somebody married', bggUsername: null });
  await importService.updateResults([[result.id ?? 0, { score: 4711 }]]);

  // Taken after the changes and before the import. The import may then change nothing in these
  // four tables, although BGG has another place, name and score for this play.
  const before = await getLog();
  expect(await performDownloadBGG(app)).toBe('completed');
  const after = await getLog();
  expect(after.locations).toEqual(before.locations);
  expect(after.players).toEqual(before.players);
  expect(after.plays).toEqual(before.plays);
  expect(after.playersPlays).toEqual(before.playersPlays);
});

/**
 * A play on BGG with an id of its own and nothing filled in but day, place and names. The players
 * have no username, so names are all that can tell who they are.
 */
const playOnBgg = (day: number, location: string, ...names: readonly string[]): Play => ({
  ...{ id: newId(service.bgg.world), gameId: 1, date: `2026-01-${9 + day}` },
  ...{ quantity: 1, length: 0, location, comments: '', incomplete: false, nowinstats: false },
  players: names.map(name => ({
    ...{ name, username: '', color: '', position: '', score: '', win: false, rating: '' },
    isNew: false,
  })),
});

test('people and places that an older version renamed or merged stay one, and nothing is asked', async () => {
  demo.plays = [
    ...[0, 1, 2, 3].map(day => playOnBgg(day, 'Club', 'Ana', 'Bob', 'Mimi')),
    ...[4, 5, 6, 7].map(day => playOnBgg(day, 'The club', 'Ana', 'Bo')),
    ...[8, 9, 10].map(day => playOnBgg(day, '', 'Mimi', 'Bo')),
    playOnBgg(11, 'Flat', 'Ana', 'Once'),
  ];
  await performDownloadBGG(app);
  const { backupService, locationsService, playersService } = app.repository;
  const { bggChanges: _, ...rows } = await getLog();
  await backupService.restoreBackup({ ...rows, bggChanges: [] });
  // Both maps are read before anything is merged or renamed, so people and places can still be
  // found by their former names.
  const people = new Map((await playersService.getPlayers()).map(row => [row.name, row]));
  const places = new Map((await locationsService.getLocations()).map(row => [row.name, row]));
  const idOf = (rows: ReadonlyMap<string, { id: number }>, name: string) => rows.get(name)?.id ?? 0;
  // The first one goes into the second, so Bo and Club are the ones that remain.
  await playersService.mergePlayers(idOf(people, 'Bob'), idOf(people, 'Bo'));
  await locationsService.mergeLocations(idOf(places, 'The club'), idOf(places, 'Club'));
  const rename = async (name: string, other: string) => {
    const row = people.get(name);
    if (row) await playersService.updatePlayer({ ...row, name: other });
  };
  await rename('Mimi', 'Mireille');
  // 'Once' is at a single table here, fewer than the three plays that `findFormer` asks for. It
  // still counts as a former name, because BGG has no play with 'Seldom'.
  await rename('Once', 'Seldom');
  // Plays that were logged since then have the present names, and others still have the former ones.
  demo.plays.unshift(
    playOnBgg(0, 'The club', 'Ana', 'Mireille'),
    playOnBgg(12, 'The club', 'Mimi', 'Bob'),
    playOnBgg(13, 'Flat', 'Once'),
  );

  // The import would ask this if the two sides contradicted each other. It would answer yes, so
  // that a question shows up as a call and does not stop the import.
  const usesBgg = vi.fn(async () => true);
  await performDownloadBGG(app, { usesBgg });
  expect(usesBgg).not.toHaveBeenCalled();
  const counts = await app.repository.countsService.getPlaysByPlayer();
  const now = (await playersService.getPlayers()).map(({ id, name }) => [name, counts.get(id)]);
  // Both names count for one person: Bo has 4 + 1 plays as Bob and 4 + 3 as Bo, which makes 12.
  // Mireille has 4 + 3 + 1 as Mimi and 1 under the present name, which makes 9.
  expect(Object.fromEntries(now)).toEqual({ Ana: 10, Bo: 12, Mireille: 9, Seldom: 2 });
  expect((await locationsService.getLocations()).map(({ name }) => name)).toEqual(['Club', 'Flat']);
  const listed = (await readRemotePlays(app, 'demo')).item?.items ?? [];
  const all = await app.repository.playsService.getAllPlays();
  // Former names must not pass for differences either, so comparing all plays with BGG's list
  // finds nothing.
  expect(await findPlayConflicts(app.repository, all, listed)).toEqual([]);
});

test('after somebody was renamed or deleted in an older version, nobody else gets their plays', async () => {
  const together = playOnBgg(9, '', 'Sven', 'Tom');
  // Both have won, so the one result left here fits either of them, and the win cannot tell that
  // it is Tom's.
  for (const player of together.players) player.win = true;
  // Each line has the play on BGG, the id of its place here, and the ids of its people here.
  // People 1 to 4 are Ana, Johanna, Jo and Tomek, and places 1 and 2 are the old flat and the
  // present home.
  const tables = [
    // A new Jo has come, and a new home, so the former ones were renamed.
    ...[0, 1, 2, 3].map(day => [playOnBgg(day, 'Home', 'Ana', 'Jo'), 1, [1, 2]] as const),
    [playOnBgg(4, 'Home', 'Ana', 'Jo'), 2, [1, 3]] as const,
    // Tom was renamed, too, and Sven deleted.
    ...[6, 7, 8].map(day => [playOnBgg(day, '', 'Ana', 'Tom'), null, [1, 4]] as const),
    [together, null, [4]] as const,
  ];
  demo.plays = tables.map(([play]) => play);
  // Ids follow from the order of the lists, which is why a result refers to its play as `index +
  // 1`. The log has no notes of what was renamed.
  const log = testBackup({
    games: [{ name: 'Azul', bggId: 1 }],
    players: ['Ana', 'Johanna', 'Jo', 'Tomek'].map(name => ({ name })),
    locations: [{ name: 'Old flat' }, { name: 'Home' }],
    plays: tables.map(([{ id, date }, locationId]) => ({
      ...{ gameId: 1, bggPlayId: id, playDate: date, locationId },
    })),
    playersPlays: tables.flatMap(([{ players }, _, people], index) =>
      people.map(playerId => ({
        ...{ playId: index + 1, playerId, winner: Number(players[0]?.win) },
      })),
    ),
  });
  const { backupService, countsService, locationsService, playersService } = app.repository;
  await backupService.restoreBackup(log);

  const usesBgg = vi.fn(async () => true);
  expect(await performDownloadBGG(app, { usesBgg })).toBe('completed');
  expect(usesBgg).not.toHaveBeenCalled();
  const count = (rows: readonly { id: number; name: string }[], counts: Map<number, number>) =>
    Object.fromEntries(rows.map(({ id, name }) => [name, counts.get(id)]));
  // Ana has 4 + 1 + 3 plays. The four with the former Jo stay with Johanna, and the new Jo keeps
  // one. Tomek has three alone with Ana and the one with Sven, whose name comes back for that play
  // alone. `readUnknown` learns nothing from that last table, as it has two people on BGG and one
  // here.
  expect(count(await playersService.getPlayers(), await countsService.getPlaysByPlayer())).toEqual({
    Ana: 8,
    Johanna: 4,
    Jo: 1,
    Tomek: 4,
    Sven: 1,
  });
  expect(
    count(await locationsService.getLocations(), await countsService.getPlaysByLocation()),
  ).toEqual({ 'Old flat': 4, Home: 1 });
});

test('two places that became one here are no difference', async () => {
  await performDownloadBGG(app);
  const [first, second] = await app.repository.locationsService.getLocations();
  if (!first || !second) throw new Error('There are too few places');
  // The second place is saved under the name of the first, which makes them one here, while plays
  // on BGG still have both names.
  await saveLocation(app, LocationState.fromRepository({ ...second, name: first.name }));
  await reloadInfoForUpdateBGG(app);
  expect(UpdateBGGState.hasSameEntries(app.store.getState().updateBGG)).toBe(true);
});

test('an edit of a play of an older version arrives, though its place has another name here', async () => {
  await performDownloadBGG(app);
  const { bggChanges: _, ...rows } = await getLog();
  await app.repository.backupService.restoreBackup({ ...rows, bggChanges: [] });
  const play = demo.plays.find(({ location }) => location);
  const row = await rowOf(play);
  const { locationsService } = app.repository;
  const [place] = await locationsService.getLocationsByIds([row?.locationId ?? 0]);
  if (!play || !row || !place) throw new Error('No play has a place');
  await locationsService.updateLocation({ ...place, name: 'Our new kitchen' });
  // Only the notes are edited, but a play is sent together with its place, and the name that the
  // place has here is unknown to BGG.
  await PlaysModule.update(app, row, tx => tx.playsService.updatePlayNotes(row.id, 'Close!'));
  await allSent();
  const { location } = play;
  expect(demo.plays.find(({ id }) => id === play.id)?.comments).toMatch(/Close!$/);
  expect(demo.plays.find(({ id }) => id === play.id)).toMatchObject({ location });
});

test.each([
  ['BGG’s version', true],
  ['the version here', false],
])('where an older version noted nothing, the user decides once for %s', async (_, answer) => {
  await performDownloadBGG(app);
  const { bggChanges: _changes, ...rows } = await getLog();
  await app.repository.backupService.restoreBackup({ ...rows, bggChanges: [] });
  // One play gets another player on BGG and the other a different score. The first can simply be
  // added, while the second contradicts what is here.
  const [longer, corrected] = demo.plays.filter(({ players }) => players.length > 1);
  const seat = corrected?.players[0];
  if (!longer || !corrected || !seat) throw new Error('No plays');
  const id = (await rowOf(corrected))?.id ?? 0;
  const before = seat.score;
  seat.score = '4711';
  longer.players.push({ ...seat, name: 'Max', username: '' });
  // Scores are turned into text because BGG has them as text, and a missing one becomes empty.
  const readScores = async () => {
    const { players = [], notes } = (await PlaysModule.getPlaysById(app, id)) ?? {};
    return { notes, scores: players.map(({ score }) => String(score ?? '')) };
  };

  // Without `usesBgg` nobody can decide, so the score has to stay open. The extra player is taken
  // over all the same.
  await performDownloadBGG(app);
  await allSent();
  const { playersService, playsService } = app.repository;
  const people = await playersService.getPlayers();
  expect(people.map(({ name }) => name)).toContain('Max');
  const listed = (await readRemotePlays(app, 'demo')).item?.items ?? [];
  const all = await playsService.getAllPlays();
  expect(await findPlayConflicts(app.repository, all, listed)).toMatchObject([
    { id, texts: ['score'] },
  ]);
  const told = vi.fn();
  app = { ...app, tell: told };
  // An edit of a play whose score is still open must not be sent, since that would settle the
  // question with the values here. The user is told, and both sides stay as they are.
  await PlaysModule.update(app, { id }, tx => tx.playsService.updatePlayNotes(id, 'Close!'));
  await allSent();
  expect(told).toHaveBeenCalledTimes(1);
  const onBgg = () => {
    const { players, comments } = demo.plays.find(play => play.id === corrected.id) ?? corrected;
    return [players[0]?.score, comments];
  };
  expect(onBgg()).toEqual(['4711', corrected.comments]);
  expect((await readScores()).scores).toContain(before);

  const usesBgg = vi.fn(async () => answer);
  await performDownloadBGG(app, { usesBgg });
  // The second import must not ask again, whichever way the first answer went.
  await performDownloadBGG(app, { usesBgg });
  await allSent();
  const game = service.bgg.world.games.get(corrected.gameId);
  // The question says how many plays it is about and what differs, and then names the game of the
  // one play.
  const question = RegExp(` 1 of your plays: Points\\. .*\\n\\n${game?.name}, .*$`);
  expect(usesBgg.mock.calls).toEqual([[expect.stringMatching(question)]]);
  const score = answer ? '4711' : before;
  // The answer settles the score alone. The notes were edited here later and are kept either way.
  expect(await readScores()).toEqual({
    notes: 'Close!',
    scores: expect.arrayContaining([score]),
  });
  // With the question settled the waiting edit goes out, so BGG gets the notes and, if the user
  // chose the version here, the former score as well.
  expect(onBgg()).toEqual([score, 'Close!']);
});
