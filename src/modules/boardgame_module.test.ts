/*
 * Runs BoardgameModule against a fake BGG and compares two places: the stored row of a game and
 * the entries in the fake's first account. The module stores a change at once and sends it in the
 * background, so the tests wait with `allSent` or `eventually` before they judge what BGG has. The
 * fake service is shared by the whole file, while `beforeEach` gives each test its own app.
 * Several tests step in midway, with a delay, a failed answer, a lagging list or a mock, to bring
 * storing and sending into an order that rarely happens by itself.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { eventually } from '#/async/test_eventually';
import { type EditCollection, eachStatus } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { EitherRef } from '#/models/responses/either_ref';
import { BoardgameModule } from '#/modules/boardgame_module';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { getOrAddGame } from '#/modules/stored_game';
import { testBackup } from '#/services/backup/test_backup';
import { noteBeforeSending } from '#/sync/before_sending';
import { performDownloadBGG } from '#/sync/import_bgg';
import { startSendingChanges } from '#/sync/start_sending';
import { allSent } from '#/sync/test_uploads';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();
let app: TestServices;

beforeEach(async () => {
  app = await testServices(service.newClient);
});

const wished: EditCollection = {
  ...eachStatus(status => status === 'wishlist'),
  wishlistpriority: 2,
};

/**
 * Gives the fake's own objects, not copies, so a test can change what BGG has by assigning to
 * them. It has to be called anew after each change, as the filtered array is a snapshot.
 */
const entriesOnBgg = (bggId: number) =>
  service.bgg.world.accounts[0]?.collection.filter(({ gameId }) => gameId === bggId) ?? [];

const row = (bggId: number) => app.repository.gamesService.getGameByBGGId(bggId);

/** Puts it into the collection, and waits until BGG was told. */
async function add(bggId: number) {
  const game = await BoardgameModule.save(app, bggId, wished);
  if (!game) throw new Error('No game');
  await allSent();
  return game;
}

/**
 * An array in `toMatchObject` has to match in length, too, so a duplicate entry fails here. The
 * row must also carry the `collid` of just that entry, not of an earlier one.
 */
async function expectOneEntry(bggId: number) {
  const entries = entriesOnBgg(bggId);
  expect(entries).toMatchObject([{ flags: { wishlist: true } }]);
  expect(await row(bggId)).toMatchObject({ visible: 1, bggCollId: entries[0]?.collid });
}

test('a new game comes into both collections once, and leaves both', async () => {
  const game = await BoardgameModule.save(app, 300, wished);
  expect(game).toMatchObject({ bggId: 300, visible: true, wishlist: true, wishlistpriority: 2 });
  // `save` resolves once the game is stored and does not wait for the sending, so the entry may
  // not be there yet.
  await eventually(() =>
    expect(entriesOnBgg(300)).toMatchObject([{ flags: { wishlist: true }, wishlistpriority: 2 }]),
  );
  expect(await row(300)).toMatchObject({ visible: 1, bggCollId: entriesOnBgg(300)[0]?.collid });

  if (game) await BoardgameModule.delete(app, game);
  // Nothing else names this game, so its row goes away altogether. One with plays would only be
  // hidden.
  expect(await row(300)).toBeNull();
  await eventually(() => expect(entriesOnBgg(300)).toEqual([]));
});

test('a game that is deleted while it is still being added leaves BGG, too', async () => {
  service.bgg.next({ match: '/geekcollection.php', delayMs: 300 });
  const game = await BoardgameModule.save(app, 300, wished);
  if (!game) throw new Error('No game');
  // The deletion has to fall between the request and its delayed answer. At that moment the row
  // has no `bggCollId` yet, so the deletion cannot name the entry it is about.
  await eventually(() => expect(service.bgg.requests.at(-1)?.path).toBe('/geekcollection.php'));
  await BoardgameModule.delete(app, game);
  await allSent();
  expect(entriesOnBgg(300)).toEqual([]);
});

test('a game whose page was closed before it was sent is added at the next start', async () => {
  // The failed login keeps the new entry from being sent, so its change is still stored when `add`
  // returns.
  service.bgg.next({ match: '/login/api/v1', status: 500 });
  await add(300);
  const { bggChangesService } = app.repository;
  const change = await bggChangesService.getChange('entry', 300);
  if (!change) throw new Error('Nothing is left to send');
  // Not awaited on purpose: the page has to close while this is still under way. The rejection is
  // awaited only after that.
  const noted = noteBeforeSending(app, 'game 300', addedDate =>
    bggChangesService.setData(change, { ...change.data, addedDate }),
  );
  app.platform.page.close();
  await expect(noted).rejects.toThrow();

  startSendingChanges(app);
  await eventually(() =>
    expect(entriesOnBgg(300)).toMatchObject([{ flags: { wishlist: true }, wishlistpriority: 2 }]),
  );
});

test('a rating takes no status from a game that BGG has already', async () => {
  // The fake's entry is altered in place: owned, but without a rating, so that a 7 found there
  // later can only come from this test.
  const [entry] = entriesOnBgg(21);
  Object.assign(entry ?? {}, { rating: null, flags: { ...entry?.flags, own: true } });
  const game = await getOrAddGame(app, 21);
  if (!game) throw new Error('BGG does not know the game');
  // For a game that is not visible yet, a rating other than 0 makes it join with `noStatus`. Sent
  // as it is, that would clear `own` on BGG; instead the row has to take `own` over from there.
  await BoardgameModule.updateMyRating(app, game, 7);
  await eventually(() => expect(entriesOnBgg(21)[0]?.rating).toBe(7));
  expect(entriesOnBgg(21)[0]?.flags.own).toBe(true);
  expect(await row(21)).toMatchObject({ own: 1, myRating: 7 });
});

test('a game that BGG has already keeps what the user has said of it there', async () => {
  const [entry] = entriesOnBgg(20);
  Object.assign(entry ?? {}, { comment: 'Sleeved', rating: 8.5 });
  // The edit holds statuses only. Comment and rating are unknown here at this point and have to
  // come from BGG, not be overwritten with nothing.
  await BoardgameModule.save(app, 20, wished);
  await eventually(() => expect(entriesOnBgg(20)[0]?.flags.wishlist).toBe(true));

  expect(entriesOnBgg(20)).toMatchObject([{ comment: 'Sleeved', rating: 8.5 }]);
  expect(await row(20)).toMatchObject({ notes: 'Sleeved', myRating: 8.5 });
});

test('quick edits of one game all reach BGG, though each knows nothing of the others', async () => {
  const shown = await BoardgameModule.save(app, 20, wished);
  if (!shown) throw new Error('No game');

  // All three get the same outdated `shown`. That works because each edit reads the row again by
  // its id within its own transaction and notes only its own part: rating, comment or status.
  await Promise.all([
    BoardgameModule.updateMyRating(app, shown, 9),
    BoardgameModule.updateNotes(app, shown, 'Best with four'),
    BoardgameModule.updateCollection(app, shown, { ...wished, own: true }),
  ]);

  await eventually(() =>
    expect(entriesOnBgg(20)).toMatchObject([
      {
        // BGG had a comment already.
        comment: expect.stringMatching(/^Box is .*Best with four$/s),
        rating: 9,
        flags: { own: true, wishlist: true },
      },
    ]),
  );
});

test('BGG hears nothing of what it has no entry for, and what it refuses is sent once', async () => {
  const { gamesService, bggChangesService } = app.repository;
  const edit = async (values: Partial<GameRepository>) => {
    const id = await gamesService.addGame({ ...GameRepository.empty(), name: 'Game', ...values });
    const row = await gamesService.getGameById(id);
    await BoardgameModule.updateNotes(app, GameState.fromRepository(row as never), 'Mine');
    await allSent();
  };
  // Neither of the first two games has a `bggCollId` or a noted change, so their edits stay local.
  // The third has one, 4711, and is sent.
  await edit({ bggId: 0 });
  await edit({ bggId: 20 });
  expect(service.bgg.requests).toEqual([]);
  await edit({ bggId: 21, bggCollId: 4711 });
  // A refused change stays stored with its refusal, but is no longer among those to send.
  // Otherwise each start would send it again.
  expect(await bggChangesService.getChangesToSend('demo')).toEqual([]);
  const refused = { data: { refusal: 'Invalid collection item' } };
  expect([...(await bggChangesService.getChanges('entry')).values()]).toMatchObject([refused]);
});

test('without an answer of BGG an unknown game is not added', async () => {
  // `getOrAddGame` then finds no game, and `save` returns null before its transaction begins, so
  // no row may be left behind.
  service.bgg.next({ match: '/xmlapi2/thing', status: 500, times: 9 });
  expect(await BoardgameModule.save(app, 300, wished)).toBeNull();
  expect(await row(300)).toBeNull();
});

test.each<[string, (game: GameState) => Promise<unknown>]>([
  ['was deleted here', game => BoardgameModule.delete(app, game)],
  [
    'had left BGG before an import',
    async ({ bggId }) => {
      const [demo] = service.bgg.world.accounts;
      if (demo) demo.collection = demo.collection.filter(({ gameId }) => gameId !== bggId);
      await performDownloadBGG(app);
    },
  ],
])(
  'a game that %s and stayed for its plays comes into both collections again',
  async (_, leave) => {
    // The import brings the plays and their games into the app. Without stored plays the game
    // would be removed instead of hidden, and there would be no row with `visible: 0` to bring
    // back.
    await performDownloadBGG(app);
    const played = service.bgg.world.accounts[0]?.plays.map(({ gameId }) => gameId) ?? [];
    const bggId = played.find(id => entriesOnBgg(id).length === 1) ?? 0;
    const game = GameState.fromRepository((await row(bggId)) as never);
    await leave(game);
    await allSent();
    expect(entriesOnBgg(bggId)).toEqual([]);
    expect(await row(bggId)).toMatchObject({ visible: 0 });

    // `save` treats a hidden row like a new game: it becomes visible again and a new entry is
    // noted.
    await add(bggId);
    await expectOneEntry(bggId);
  },
);

test('a game that is added again while its entry is being deleted gets another one', async () => {
  const game = await add(300);
  // Taken before the spy replaces it, as the mock has to call the real one and would otherwise
  // call itself.
  const deleteGame = app.bgg.deleteGame;
  vi.spyOn(app.bgg, 'deleteGame').mockImplementation(async (...asked) => {
    // The game is saved again just before the deletion request goes out, so the wish for a new
    // entry meets an old one that is about to vanish.
    await BoardgameModule.save(app, 300, wished);
    // The next list still shows the old entry.
    service.bgg.lag(1);
    return deleteGame(...asked);
  });
  await BoardgameModule.delete(app, game);
  await allSent();
  await eventually(() => expectOneEntry(300));
});

test('a game that is added and deleted in turns without a connection leaves BGG in the end', async () => {
  const game = await add(20);
  const offline = vi.spyOn(app.bgg, 'deleteGame');
  offline.mockResolvedValue(EitherRef.error({ kind: 'NO_ANSWER' }));
  // Listing the entries gets the same NO_ANSWER as deleting, so the app can neither delete the
  // entry nor find out whether it is still there.
  const list = vi.spyOn(app.bgg, 'userEntries').mockImplementation(offline as never);
  await BoardgameModule.delete(app, game);
  await allSent();
  await BoardgameModule.delete(app, await add(20));
  // Only now can the deletion get through. Of the noted add and the two deletions, the last one
  // has to win.
  for (const mock of [offline, list]) mock.mockRestore();
  startSendingChanges(app);
  await eventually(() => expect(entriesOnBgg(20)).toEqual([]));
});

test.each([
  ['twice', false],
  ['again after it was deleted', true],
])(
  'a game that is added %s, while BGG does not list it yet, is there once',
  async (_, isDeleted) => {
    // The list hides the new entry until `lag(0)`, so the second `add` cannot learn from it that
    // BGG has the game already. A second entry would show up in `expectOneEntry`.
    service.bgg.lag();
    const game = await add(300);
    if (isDeleted) await BoardgameModule.delete(app, game);
    await add(300);
    service.bgg.lag(0);
    startSendingChanges(app);
    await eventually(() => expectOneEntry(300));
  },
);

test('a game of a backup that is restored meanwhile does not get the entry of a new one', async () => {
  const games = [{ name: 'Other', bggId: 20 }];
  const addGame = app.bgg.addGame;
  // The restore comes after BGG has added the game but before the app gets the answer, so the
  // answer arrives for a row that has been replaced.
  vi.spyOn(app.bgg, 'addGame').mockImplementation(async (...asked) => {
    const answer = await addGame(...asked);
    await app.repository.backupService.restoreBackup(testBackup({ games }));
    return answer;
  });
  const { id } = await add(300);
  expect(entriesOnBgg(300)).toHaveLength(1);
  // The restored game has the very id that game 300 had. Storing the new `collid` by id alone
  // would give it to game 20.
  expect(await row(20)).toMatchObject({ id, bggCollId: null });
});
