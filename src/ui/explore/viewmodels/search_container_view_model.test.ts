/*
 * Tests the search for games on BGG, the opening of a hit and the statuses that hits are marked
 * with, all against a fake BGG. The fake is shared, the app is new for each test, and
 * `service.bgg.next` sets the answer, fault or delay of a coming request. Searches run through
 * searchItems, and what it leaves in the store is read through select.
 */
import { beforeEach, expect, test } from 'vitest';
import { readAll } from '#/app/test_app';
import { GameRepository } from '#/models/repository/game_repository';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { TabAction } from '#/store/tab';
import { openGameByBGGId } from '#/ui/game_show/open_game';
import { bggForTests } from '../../../../fake_bgg/test_bgg';
import { CollectionStatusesViewModel } from './collection_statuses';
import { SearchContainerViewModel } from './search_container_view_model';

const service = await bggForTests();
let app: TestServices;
let page: ReturnType<typeof SearchContainerViewModel.operations>;

beforeEach(async () => {
  app = await testServices(service.newClient);
  page = SearchContainerViewModel.operations(app);
});

const shown = () => SearchContainerViewModel.select(app.store.getState());
const names = () => shown().searchRef.map(({ name }) => name);

/**
 * A game that another one names as its base, taken from the fake's own data so that no id or name
 * is fixed here.
 */
const baseGame = () => {
  const games = [...service.bgg.world.games.values()];
  const found = games.find(({ id }) => games.some(({ baseId }) => baseId === id));
  if (!found) throw new Error('No game has an expansion');
  return found;
};

test('the game of exactly that name stands first, and each game once', async () => {
  const { id, name } = baseGame();
  const hit = (hitId: number, value: string) =>
    `<item type="boardgame" id="${hitId}"><name type="primary" value="${value}"/></item>`;
  // Id 7 comes twice and the exact name only second. The result has to begin with the exact name
  // and keep just the first of the two with id 7.
  const similar = [hit(7, `Another ${name}`), hit(id, name), hit(7, `${name} again`)];
  const body = `<items total="3">${similar.join('')}</items>`;
  service.bgg.next({ match: '/xmlapi2/search', status: 200, body });
  await page.searchItems(` ${name} `);
  expect(names()).toEqual([name, `Another ${name}`]);
});

test.each([
  ['one of the two searches', 1, true],
  ['both', 2, false],
])('when %s fails', async (_, times, isFound) => {
  // Fills the list first, so that the empty list after two failures shows that old hits were
  // cleared.
  await page.searchItems('the');
  const { name } = baseGame();
  // A search by name sends two requests. One fault hits the first of them, and the second still
  // finds the game; two faults leave nothing, which counts as failed.
  service.bgg.next({ match: '/xmlapi2/search', status: 503, times });
  const message = await page.searchItems(name);
  expect(message?.failed).toBe(!isFound);
  expect(names()).toEqual(isFound ? [name] : []);
  expect(shown().loading).toBe(false);
});

test('a late answer neither shows its games nor ends the wait for a newer text', async () => {
  const { name } = baseGame();
  // The older search answers after 100 ms and the newer after 400 ms, so the first answer comes
  // while the second is still awaited.
  service.bgg.next({ match: '/xmlapi2/search?query=the', delayMs: 100 });
  service.bgg.next({ match: `/xmlapi2/search?query=${encodeURIComponent(name)}`, delayMs: 400 });
  const late = page.searchItems('the');
  const newer = page.searchItems(name);
  expect(await late).toBeNull();
  // Only the latest search may end the loading state, so it is still true here.
  expect(shown()).toMatchObject({ loading: true, searchRef: [] });
  await newer;
  expect(names()[0]).toBe(name);
});

test('a game that comes when the user has left opens no page', async () => {
  const { id } = baseGame();
  app.store.dispatch(TabAction('SEARCH'));
  service.bgg.next({ match: '/xmlapi2/thing', delayMs: 200 });
  const opened = openGameByBGGId(app, id);
  // The user changes the tab while the game is on its way; the one entry left on the stack shows
  // that no page was pushed.
  app.store.dispatch(TabAction('GAMES'));
  await opened;
  expect(app.navigator.stack).toHaveLength(1);

  app.store.dispatch(TabAction('SEARCH'));
  expect(await openGameByBGGId(app, id)).toBeNull();
  expect(app.navigator.stack.at(-1)?.content).toMatchObject({
    route: '/game',
    about: { game: { bggId: id } },
  });
});

test('hits say what they are in the collection', async () => {
  const game = { ...GameRepository.empty(), bggId: baseGame().id, own: 1, wishlist: 1 };
  await app.repository.gamesService.addGame({ ...game, visible: 1 });
  // Owned, but without a BGG id, so it must not appear among the statuses.
  await app.repository.gamesService.addGame({ ...GameRepository.empty(), visible: 1, own: 1 });
  await readAll(app, CollectionStatusesViewModel);
  const { bggIdGamesInCollection } = app.store.getState().explore;
  expect(bggIdGamesInCollection).toEqual([{ first: baseGame().id, second: ['OWN', 'WISHLIST'] }]);
});
