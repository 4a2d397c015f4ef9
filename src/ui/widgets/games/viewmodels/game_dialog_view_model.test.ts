/*
 * Tests searching BGG and storing its games through the view model's operations, without drawing a
 * dialog. `searchBGG` returns only the error, so the tests read what was found from the store
 * through `hits`. The fake BGG can be told to delay or refuse a request.
 */
import { beforeEach, expect, test } from 'vitest';
import { readAll } from '#/app/test_app';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { bggForTests } from '../../../../../fake_bgg/test_bgg';
import { GameDialogViewModel, getOffered } from './game_dialog_view_model';

const service = await bggForTests();
let app: TestServices;

beforeEach(async () => {
  app = await testServices(service.newClient);
});

const hits = () => GameDialogViewModel.select(app.store.getState()).hits;

/** BGG finds it by each of its names. */
const renamedGame = () => {
  // Throws when there is none, as the test for several names would otherwise prove nothing.
  const game = [...service.bgg.world.games.values()].find(each => each.alternateNames.length > 0);
  if (!game) throw new Error('No game with several names');
  return game;
};

test('BGG lists a game once, under the name that was typed', async () => {
  const { searchBGG } = GameDialogViewModel.operations(app);
  const { id, name } = renamedGame();
  // `ask` trims the blanks, and sorting by match before `onceEach` puts the typed name ahead of
  // the game's other names.
  expect(await searchBGG(` ${name.toLowerCase()} `)).toBeNull();
  expect(hits()[0]).toMatchObject({ id, name });
  expect(hits().filter(hit => hit.id === id)).toHaveLength(1);
  await searchBGG('');
  expect(hits()).toEqual([]);
});

test('a late answer does not replace that for a newer text', async () => {
  const { searchBGG } = GameDialogViewModel.operations(app);
  const { id, name } = renamedGame();
  // The older search is answered last. `searchBGG` calls `latest` before it asks, so the order of
  // the calls decides and not that of the answers.
  service.bgg.next({ match: '/xmlapi2/search?query=the', delayMs: 300 });
  await Promise.all([searchBGG('the'), searchBGG(name)]);
  expect(hits()[0]?.id).toBe(id);
  expect(hits().every(hit => hit.name.includes(name))).toBe(true);
});

test('without BGG the user is told so, and what was found by another text goes away', async () => {
  const { searchBGG } = GameDialogViewModel.operations(app);
  // Fills the hits first, so that the empty list at the end shows that a failed search clears
  // them.
  await searchBGG(renamedGame().name);
  service.bgg.next({ match: '/xmlapi2/search', status: 503 });
  expect(await searchBGG('Catacombs')).toBe('bgg_no_answer');
  expect(hits()).toEqual([]);
});

test('a game of BGG is stored once, and is neither in the collection nor offered by itself', async () => {
  const { addBGGGame } = GameDialogViewModel.operations(app);
  const { id, name, year } = renamedGame();
  const hit = { id, name, yearPublished: year };
  const added = await addBGGGame(hit);
  expect(added).toMatchObject({ bggId: id, name, visible: false });
  expect((await addBGGGame(hit))?.id).toBe(added?.id);
  // `select` sees only what the reads have put into the store, so they have to run after the
  // adding.
  await readAll(app, GameDialogViewModel);
  const games = GameDialogViewModel.select(app.store.getState()).games ?? [];
  expect(getOffered(games, [])).toEqual([]);
  // The game is neither visible nor played, so only its id among the kept ones gets it offered.
  expect(getOffered(games, [added?.id ?? 0])).toMatchObject([{ id: added?.id }]);
  expect(await app.repository.gamesService.getGames()).toEqual([]);
});
