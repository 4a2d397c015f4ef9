/*
 * Runs the app's services against a fake BGG to check how games added by name and games of BGG
 * become one row. Most tests begin signed out, create games by name, then sign in and import,
 * which is when rows of the same name are joined. Others link by hand, or save a game by its BGG
 * id. What follows is checked on both sides: the rows stored here, and the collection and plays of
 * the fake's first account.
 */
import { expect, test } from 'vitest';
import { eventually } from '#/async/test_eventually';
import { now } from '#/extensions/date_time';
import { noStatus } from '#/models/edit_collection';
import type { StoredGame } from '#/models/game_state';
import { logoutBGG } from '#/modules/bgg_account';
import { BoardgameModule } from '#/modules/boardgame_module';
import { testServices } from '#/modules/jobs/test_services';
import { createGame } from '#/modules/new_game';
import { PlaysModule } from '#/modules/plays_module';
import { getOrAddGame } from '#/modules/stored_game';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { PlaysNewState } from '#/store/new_play';
import { performDownloadBGG } from '#/sync/import_bgg';
import { performUploadBGG } from '#/sync/upload_bgg';
import type { Account } from '../../fake_bgg/accounts';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();

/**
 * Looked up at each call, so a test sees the account as it is now, with what has been uploaded
 * since.
 */
const account = () => service.bgg.world.accounts[0] as Account;
const nameOf = (bggId: number) => service.bgg.world.games.get(bggId)?.name ?? '';

/**
 * Hands each test its own services, signed out, with helpers bound to them. `signIn` has to come
 * after the games are created where the test is about linking during an import.
 */
async function startWithoutAccount() {
  const app = await testServices(service.newClient);
  logoutBGG(app);
  const signIn = () => {
    app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
    app.store.dispatch(LoggedBGGAction(true));
  };
  const play = (game: StoredGame) =>
    PlaysModule.save(app, { ...PlaysNewState.init(), game, dateTime: now() });
  // Hidden games count too, so a second row left behind by a merge would show up here. The name
  // has to match exactly, unlike in the linking itself.
  const find = async (name: string) =>
    (await app.repository.gamesService.getGames({ onlyVisible: false })).filter(
      game => game.name === name,
    );
  return { app, signIn, play, find };
}

test('games that were added by name become those of BGG, with all that belongs to them', async () => {
  const { app, signIn, play, find } = await startWithoutAccount();
  const { repository } = app;
  const wished = account().collection.find(({ flags }) => flags.wishlist)?.gameId ?? 0;
  const entries = new Set(account().collection.map(({ gameId }) => gameId));
  // A game that was played but is not in the collection, so its row can only be linked if the
  // import also looks at games that come with plays.
  const onlyPlayed = account().plays.find(({ gameId }) => !entries.has(gameId))?.gameId ?? 0;

  // The capitals show that linking compares names by their search form. The merged row is later
  // found under BGG's own spelling, since `merge` keeps the name of the known game.
  const game = await createGame(app, nameOf(wished).toUpperCase());
  await BoardgameModule.updateCollection(app, game, { ...noStatus, own: true });
  await BoardgameModule.updateNotes(app, game, 'From the flea market');
  await repository.gamesService.updateUrlImage(game.id, 'cover.jpg', 'cover.jpg');
  await repository.lentsService.addLent({ id: null, gameId: game.id, name: 'Ida', date: now() });
  await play(game);
  await play(await createGame(app, nameOf(onlyPlayed)));
  // This one has no counterpart on BGG, so it must stay unlinked, and its play must stay here.
  await play(await createGame(app, 'A game of our own'));

  signIn();
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(app.progress.progress.subtitle).toMatch(/^2 games .* linked to BGG/);
  const [found, ...others] = await find(nameOf(wished));
  expect(others).toEqual([]);
  // The row keeps the id it had before the link, so pages that are open still find it. Its
  // statuses are joined from both: `own` was set here, `wishlist` comes from BGG.
  expect(found).toMatchObject({ id: game.id, bggId: wished, own: 1, wishlist: 1 });
  expect(found).toMatchObject({
    notes: expect.stringMatching(/flea market$/),
    urlThumb: 'cover.jpg',
  });
  // The loan still points to the right game, because the older row is the one that survives.
  expect(await repository.lentsService.getLents()).toMatchObject([
    { name: 'Ida', gameId: game.id },
  ]);
  expect(await find(nameOf(onlyPlayed))).toMatchObject([{ bggId: onlyPlayed, visible: 1 }]);
  expect(await find('A game of our own')).toMatchObject([{ bggId: 0, visible: 1 }]);
  // BGG hears what was said of a game here, and an import does not take it back.
  const entry = account().collection.find(({ gameId }) => gameId === wished);
  // The link notes an edit that is sent in the background, hence the wait. The next import must
  // run after it, to show that `own` is not lost again.
  await eventually(() => expect(entry?.flags).toMatchObject({ own: true, wishlist: true }));
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await find(nameOf(wished))).toMatchObject([{ own: 1, wishlist: 1 }]);

  // The plays are sent with all others that were logged without an account.
  const before = account().plays.length;
  expect(await performUploadBGG(app)).toBe('completed');
  // New plays stand first in the fake's list: with 5 before and 7 now, the first 2 are those just
  // sent. Three were saved, but the game of our own has no BGG id to send.
  const sent = account().plays.slice(0, account().plays.length - before);
  expect(sent.map(({ gameId }) => gameId).sort()).toEqual([wished, onlyPlayed].sort());
});

test('a wish keeps its priority when BGG has the game, but no wish for it', async () => {
  const { app, signIn, find } = await startWithoutAccount();
  // BGG has this game as owned and not wished for, so the priority can only come from the row
  // added here. `merge` takes it from the row that has the wish.
  const entry = account().collection.find(({ flags }) => flags.own && !flags.wishlist);
  const name = nameOf(entry?.gameId ?? 0);
  const wish = { ...noStatus, wishlist: true, wishlistpriority: 1 };
  await BoardgameModule.updateCollection(app, await createGame(app, name), wish);
  signIn();
  expect(await performDownloadBGG(app)).toBe('completed');
  expect(await find(name)).toMatchObject([{ own: 1, wishlist: 1, wishlistpriority: 1 }]);
  await eventually(() => expect(entry).toMatchObject({ wishlistpriority: 1 }));
});

test('a name that BGG has twice links nothing', async () => {
  const { app, signIn, find } = await startWithoutAccount();
  // The set drops repeated ids, so `one` and `other` are two different games.
  const [one, other] = [...new Set(account().collection.map(({ gameId }) => gameId))];
  const { games } = service.bgg.world;
  const twin = games.get(other ?? 0);
  // Gives the second game the name of the first. Two known rows then share the name of the added
  // one, and linking skips any name without exactly one of each. All three rows remain, the added
  // one still with the id 0.
  if (twin) (games as Map<number, typeof twin>).set(twin.id, { ...twin, name: nameOf(one ?? 0) });
  await createGame(app, nameOf(one ?? 0));
  signIn();
  expect(await performDownloadBGG(app)).toBe('completed');
  expect((await find(nameOf(one ?? 0))).map(({ bggId }) => bggId).sort()).toEqual(
    [0, one, other].sort(),
  );
});

test('a game that was typed in under another name is linked by hand, with its plays', async () => {
  const { app, signIn, play, find } = await startWithoutAccount();
  signIn();
  const game = await createGame(app, 'That one with the sheep');
  await play(game);
  const found = await getOrAddGame(app, 300);
  if (!found) throw new Error('BGG has no such game');
  await play(found);
  await BoardgameModule.link(app, game, found);
  // The typed name is gone, as BGG's replaces it, while the id of the typed row stays.
  expect(await find(game.name)).toEqual([]);
  expect(await find(nameOf(300))).toMatchObject([{ id: game.id, bggId: 300, visible: 1 }]);
  // One play was logged on each row before the link, and the merge brings both together.
  expect(await app.repository.playsService.getPlaysByGame(game.id)).toHaveLength(2);
  // It is in the collection here, so it joins the one on BGG.
  await eventually(() => expect(account().collection.map(({ gameId }) => gameId)).toContain(300));
  // Only the upload of all knows whether BGG has the plays already.
  expect(await performUploadBGG(app)).toBe('completed');
  expect(account().plays.filter(({ gameId }) => gameId === 300)).toHaveLength(2);
});

test('a game that is added from BGG’s search is the one of that name, and the other way round', async () => {
  const { app, play, find } = await startWithoutAccount();
  const game = await createGame(app, nameOf(300));
  await play(game);
  const saved = await BoardgameModule.save(app, 300, { ...noStatus, own: true });
  // The returned state has `own` as a boolean, whereas the stored row checked next has it as 1.
  expect(saved).toMatchObject({ id: game.id, bggId: 300, own: true });
  expect(await find(nameOf(300))).toMatchObject([{ id: game.id, own: 1, visible: 1 }]);

  // Deleting leaves a hidden row that keeps its BGG id. Creating a game of that name brings this
  // row back instead of adding a second one.
  await BoardgameModule.delete(app, game);
  expect(await find(nameOf(300))).toMatchObject([{ visible: 0 }]);
  expect(await createGame(app, nameOf(300))).toMatchObject({ id: game.id, bggId: 300 });
  expect(await find(nameOf(300))).toMatchObject([{ visible: 1 }]);
});
