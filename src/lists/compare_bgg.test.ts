/*
 * Checks the comparison of BGG's lists with the log against a fake BGG service. Before each test
 * the app gets a new client and a small log of three games and three plays. A typical test
 * connects an account, may import it, waits with `allSent` until the uploads are through, changes
 * one side, and then runs `reloadInfoForUpdateBGG`. What it expects is read from `updateBGG` in
 * the store or from the accounts of the fake service.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { clearInfoForUpdateBGG, reloadInfoForUpdateBGG } from '#/lists/compare_bgg';
import { noStatus } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import { BoardgameModule } from '#/modules/boardgame_module';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { DisconnectedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { PlaysNewState } from '#/store/new_play';
import { UpdateBGGState } from '#/store/update_bgg';
import { performDownloadBGG } from '#/sync/import_bgg';
import { allSent } from '#/sync/test_uploads';
import type { Account } from '../../fake_bgg/accounts';
import { oddAnswers } from '../../fake_bgg/faults';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();
let app: TestServices;

beforeEach(async () => {
  app = await testServices(service.newClient);
  // Game 1 is visible and has a BGG id, game 2 has none, and game 3 has one but is hidden. Each
  // has one play, and play 1 alone carries the id of a play on BGG. The expected counts and ids
  // below rest on this mix.
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour', bggId: 900 },
        { id: 2, name: 'Entered by hand', bggId: 0 },
        { id: 3, name: 'Hidden', bggId: 901, visible: 0 },
      ],
      plays: [
        { id: 1, gameId: 1, playDate: '2024-03-01', bggPlayId: 77 },
        { id: 2, gameId: 2, playDate: '2024-03-01', bggPlayId: 0 },
        { id: 3, gameId: 3, playDate: '2024-03-01' },
      ],
    }),
  );
});

/**
 * Reads the store anew at each call and keeps lengths and ids in place of whole records, so that
 * `toEqual` can check the complete outcome.
 */
const compared = () => {
  const { items, playsRef, games, plays, logged, loading, problem } =
    app.store.getState().updateBGG;
  return {
    logged,
    loading,
    problem,
    items: items.length,
    playsRef: playsRef.length,
    games: games.map(({ id }) => id),
    plays: plays.map(({ id }) => id),
  };
};
const nothing = {
  logged: false,
  loading: false,
  problem: null,
  items: 0,
  playsRef: 0,
  games: [],
  plays: [],
};

/**
 * Puts the name and password into the store. The password is tried when a comparison or import
 * signs in, so a wrong one shows after that.
 */
const connect = (password: string) =>
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'nora', password }));

test('puts the account’s games and plays beside those of the log', async () => {
  connect('meeple');
  // Not awaited yet: the reload dispatches `loading: true` before its first `await`, so the next
  // line can already see it.
  const done = reloadInfoForUpdateBGG(app);
  expect(compared()).toMatchObject({ loading: true });
  await done;
  // The play with an id is in another account.
  const all = { ...nothing, logged: true, items: 60, playsRef: 45, games: [1], plays: [3] };
  // Play 3 counts although its game is hidden, because plays are checked against all games, hidden
  // ones too. Play 2 drops out, as its game has no BGG id.
  expect(compared()).toEqual(all);

  clearInfoForUpdateBGG(app);
  expect(compared()).toEqual(nothing);
});

test('says nothing of an account whose lists BGG does not give', async () => {
  connect('meeple');
  await reloadInfoForUpdateBGG(app);
  // The first comparison succeeded, so there are lists that could wrongly stay on show. The high
  // number of times keeps the answer the same if the client asks again.
  service.bgg.next({ match: '/xmlapi2/plays', status: 404, times: 99 });
  await reloadInfoForUpdateBGG(app);
  expect(compared()).toMatchObject({ logged: false, problem: 'bgg_no_answer' });
});

test('compares nothing when BGG does not know the password, and says so until it does', async () => {
  connect('wrong');
  await reloadInfoForUpdateBGG(app);
  // A failed sign-in is a `JobError`, which `compare` turns into a problem without any lists.
  expect(compared()).toEqual({ ...nothing, problem: 'bgg_no_login' });
  connect('meeple');
  await reloadInfoForUpdateBGG(app);
  expect(compared()).toMatchObject({ logged: true, problem: null });
});

test('does not miss a game that was owned twice and deleted here: both entries leave BGG', async () => {
  connect('meeple');
  await performDownloadBGG(app);
  const game = await app.repository.gamesService.getGameByBGGId(1);
  await BoardgameModule.delete(app, GameState.fromRepository(game as never));
  // The deletion has to reach the service before its collection is looked at.
  await allSent();
  const copies = service.bgg.world.accounts.find(({ username }) => username === 'nora')?.collection;
  // If the account were not found, `copies` would be undefined and this would fail as well.
  expect(copies?.filter(({ gameId }) => gameId === 1)).toEqual([]);

  await reloadInfoForUpdateBGG(app);
  expect(compared().logged).toBe(true);
  expect(UpdateBGGState.getGamesOnlyInBGG(app.store.getState().updateBGG)).toEqual([]);
});

test('says what BGG has yet to hear, and what it does not take', async () => {
  connect('meeple');
  await performDownloadBGG(app);
  // Whatever the import queued goes out first, so that the refusal prepared below meets the edit
  // of the notes.
  await allSent();
  const game = await app.repository.gamesService.getGameByBGGId(1);
  service.bgg.next({ match: '/geekcollection.php', ...oddAnswers.refusal('Too long') });
  await BoardgameModule.updateNotes(app, GameState.fromRepository(game as never), 'Sleeved');
  await allSent();
  // The deleted play is named through `data.gameId`: 900 is the BGG id of Harbour. As the change
  // belongs to the connected user, its account is shown as null, while the next one keeps the name
  // of its other user.
  await app.repository.bggChangesService.note('deletedPlay', 77, {
    username: 'nora',
    data: { gameId: 900 },
  });
  await app.repository.bggChangesService.note('deletedPlay', 78, {
    username: 'alexwood',
    data: { gameId: 900 },
  });
  await reloadInfoForUpdateBGG(app);
  const deleted = { kind: 'deletedPlay', name: 'Harbour', refusal: null, isTaken: false };
  expect(app.store.getState().updateBGG.waiting).toEqual([
    { kind: 'game', id: 1, name: game?.name, refusal: 'Too long', account: null, isTaken: false },
    { ...deleted, id: 77, account: null },
    { ...deleted, id: 78, account: 'alexwood' },
  ]);
});

test('a game whose edit waits for another account that has it, too, needs no import', async () => {
  connect('meeple');
  await app.repository.backupService.restoreBackup(testBackup({}));
  await performDownloadBGG(app);
  await allSent();
  const { accounts } = service.bgg.world;
  const [nora, demo] = ['nora', 'demo'].map(
    name => accounts.find(({ username }) => username === name) as Account,
  );
  // The second account gets just the first entry of nora's collection and no plays, so both
  // accounts share that game.
  Object.assign(demo ?? {}, { collection: nora?.collection.slice(0, 1), plays: [] });
  const bggId = demo?.collection[0]?.gameId ?? 0;
  const game = await app.repository.gamesService.getGameByBGGId(bggId);
  // Disconnecting before the edit keeps the edit from being sent, so it still waits for nora when
  // demo connects.
  app.store.dispatch(DisconnectedBGGAction());
  await BoardgameModule.updateNotes(app, GameState.fromRepository(game as never), 'Sleeved');
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));

  await reloadInfoForUpdateBGG(app);
  const { updateBGG } = app.store.getState();
  expect(updateBGG.waiting).toMatchObject([{ id: bggId, account: 'nora' }]);
  // The log has much that demo's lists lack, but nothing in those lists is missing here, so there
  // is nothing to import.
  expect(UpdateBGGState.isBehindBGG(updateBGG)).toBe(false);
});

test('what was sent within the hour and is not listed yet is on its way, not a difference', async () => {
  connect('meeple');
  await app.repository.backupService.restoreBackup(testBackup({}));
  await performDownloadBGG(app);
  // From here on the lists of the service trail behind what it has accepted, until `lag(0)` lets
  // them catch up.
  service.bgg.lag();
  const [deleted] = await PlaysModule.getAllPlays(app);
  // The three edits give one change of each kind: a deleted play, a new play and a changed game.
  // Each is sent before the next one is made.
  await PlaysModule.delete(app, { id: deleted?.id ?? 0 });
  await allSent();
  const game = GameState.fromRepository(
    (await app.repository.gamesService.getGameByBGGId(5)) as never,
  );
  const _play = await PlaysModule.save(app, { ...PlaysNewState.init(), game: game as never });
  await allSent();
  await BoardgameModule.updateCollection(app, game, { ...noStatus, preordered: true });
  await allSent();

  // Returns the kinds of the waiting changes, sorted since their order does not matter. Both
  // checks inside hold during the lag and after it: the entries count as the same, and BGG has
  // taken all that waits.
  const look = async () => {
    await reloadInfoForUpdateBGG(app);
    const { updateBGG } = app.store.getState();
    expect(UpdateBGGState.hasSameEntries(updateBGG)).toBe(true);
    expect(updateBGG.waiting.every(({ isTaken }) => isTaken)).toBe(true);
    return updateBGG.waiting.map(({ kind }) => kind).sort();
  };
  expect(await look()).toEqual(['deletedPlay', 'game', 'play']);
  service.bgg.lag(0);
  // Once the lists have caught up, a sent change no longer matches any difference, so `getWaiting`
  // drops it.
  expect(await look()).toEqual([]);
});

test('what was changed on BGG right after an import is a difference', async () => {
  connect('meeple');
  await app.repository.backupService.restoreBackup(testBackup({}));
  await performDownloadBGG(app);
  await allSent();
  const nora = service.bgg.world.accounts.find(({ username }) => username === 'nora');
  // Changes the account on the service directly. The app notes no change for this, which is why
  // nothing waits and the missing play counts as a real difference.
  nora?.plays.shift();
  Object.assign(nora?.collection[0]?.flags ?? {}, { preordered: true });

  await reloadInfoForUpdateBGG(app);
  const { updateBGG } = app.store.getState();
  expect(updateBGG.waiting).toEqual([]);
  expect(UpdateBGGState.getPlaysOnlyInLocal(updateBGG)).toHaveLength(1);
  expect(UpdateBGGState.hasSameEntries(updateBGG)).toBe(false);
});

test('names the games and plays that were corrected elsewhere, until an import brings them', async () => {
  connect('meeple');
  await app.repository.backupService.restoreBackup(testBackup({}));
  await performDownloadBGG(app);
  await allSent();
  const nora = service.bgg.world.accounts.find(({ username }) => username === 'nora') as Account;
  const [item] = nora.collection;
  // Takes a play with several players, whose first one then gets another score and the opposite
  // result, so that both fields surely differ.
  const play = nora.plays.find(({ players }) => players.length > 1);
  const [player] = play?.players ?? [];
  Object.assign(item ?? {}, { comment: 'Sleeved', rating: 3.5 });
  Object.assign(play ?? {}, { comments: 'Counted again' });
  Object.assign(player ?? {}, { score: '71', win: !player?.win });

  const look = async () => {
    await reloadInfoForUpdateBGG(app);
    const { updateBGG } = app.store.getState();
    expect(updateBGG.waiting).toEqual([]);
    // Checked at each look: the log is behind BGG exactly when there are conflicts.
    expect(UpdateBGGState.isBehindBGG(updateBGG)).toBe(updateBGG.conflicts.length > 0);
    return updateBGG.conflicts.map(({ kind, texts }) => [kind, ...texts]);
  };
  expect(await look()).toEqual([
    ['game', 'my_rating_bgg', 'notes'],
    ['play', 'notes', 'score', 'winner'],
  ]);
  await performDownloadBGG(app);
  expect(await look()).toEqual([]);

  // A log of an older version, whose user has yet to say which side holds.
  const { playsService, bggChangesService } = app.repository;
  // `play.id` is the id on BGG, while the calls below need the id of the row in the log.
  const row = (await playsService.getAllPlays()).find(({ bggPlayId }) => bggPlayId === play?.id);
  // The length is changed in the repository and the note of a change is forgotten, so the log does
  // not say which side is newer. An import without an answer leaves the difference, and one where
  // `usesBgg` answers true takes BGG's length.
  await playsService.updatePlayLength(row?.id ?? 0, 321);
  await bggChangesService.forget('play', row?.id ?? 0);
  await performDownloadBGG(app);
  expect(await look()).toEqual([['play', 'time']]);
  await performDownloadBGG(app, { usesBgg: async () => true });
  expect(await look()).toEqual([]);
});

test('counts the games that BGG cannot have, with their plays', async () => {
  connect('meeple');
  await reloadInfoForUpdateBGG(app);
  // Game 2 and its play are the unknown ones. In `here` the hidden game is left out, but its play
  // still counts, which gives 2 games and 3 plays.
  expect(app.store.getState().updateBGG.unknown).toEqual({ games: 1, plays: 1 });
  expect(app.store.getState().updateBGG.here).toEqual({ games: 2, plays: 3 });
});

test('shows anybody’s entries without signing in', async () => {
  // No account is connected. With `fakeUser` the comparison skips `signIn` and reads the lists of
  // that name.
  await reloadInfoForUpdateBGG(app, { fakeUser: 'nora' });
  expect(compared()).toMatchObject({ logged: true, items: 60, playsRef: 45 });
  expect(service.bgg.requests.some(({ method }) => method === 'POST')).toBe(false);
});

test('finds what the log of one user has in common with another one’s', async () => {
  connect('meeple');
  await app.repository.backupService.restoreBackup(testBackup({}));
  await performDownloadBGG(app);
  const countOthers = async (fakeUser: string) => {
    await reloadInfoForUpdateBGG(app, { fakeUser });
    return UpdateBGGState.getGamesOnlyInBGG(app.store.getState().updateBGG).length;
  };
  const [nora, demo] = ['nora', 'demo'].map(
    name => service.bgg.world.accounts.find(({ username }) => username === name)?.collection ?? [],
  );
  const own = new Set(nora?.map(({ gameId }) => gameId));
  // The expected number comes from the two collections of the service itself: demo's entries whose
  // game nora does not have.
  expect(await countOthers('demo')).toBe(demo?.filter(({ gameId }) => !own.has(gameId)).length);
});

test('signs in once for several comparisons, and again after a refusal', async () => {
  const countSignIns = () =>
    service.bgg.requests.filter(({ path }) => path === '/login/api/v1').length;
  connect('wrong');
  await reloadInfoForUpdateBGG(app);
  await reloadInfoForUpdateBGG(app);
  // A refused sign-in leaves no session to use again, so two comparisons ask twice. With the right
  // password the first one signs in and the second reuses the session, which makes 2 + 1 = 3.
  expect(countSignIns()).toBe(2);
  connect('meeple');
  await reloadInfoForUpdateBGG(app);
  await reloadInfoForUpdateBGG(app);
  expect(compared().logged).toBe(true);
  expect(countSignIns()).toBe(3);
});

test('does not look busy for ever after a failure', async () => {
  // A plain `Error` is no `JobError`, so `compare` throws it on instead of showing a problem. The
  // `finally` of the reload still resets `loading`.
  vi.spyOn(app.repository.playsService, 'getAllPlays').mockRejectedValue(new Error('Broken'));
  await expect(reloadInfoForUpdateBGG(app, { fakeUser: 'nora' })).rejects.toThrow('Broken');
  expect(compared()).toEqual(nothing);
});
