/*
 * Checks how edits change the ids of the ranking and where the games behind these ids come from.
 * Each test drives the operations and then reads the slots back through select(), so both halves
 * of the view model are covered. The fake BGG service is shared, while the app and its store are
 * made anew before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { readAll } from '#/app/test_app';
import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { LoadBoardGameIdsImageRankingAction } from '#/store/image_ranking';
import { bggForTests } from '../../../../fake_bgg/test_bgg';
import { ImageRankingShowContainerViewModel } from './image_ranking_show_container_view_model';

const service = await bggForTests();
let app: TestServices;
let page: ReturnType<typeof ImageRankingShowContainerViewModel.operations>;

beforeEach(async () => {
  app = await testServices(service.newClient);
  page = ImageRankingShowContainerViewModel.operations(app);
});

const shown = () => ImageRankingShowContainerViewModel.select(app.store.getState()).slots;
const ids = () => shown().map(({ id }) => id);
/**
 * A game as the picker would hand it over. Its BGG id is set explicitly, because put() and
 * insert() store that id.
 */
const game = (bggId: number) => {
  const row = { ...GameRepository.empty(), id: bggId, name: `Game ${bggId}` };
  return { ...GameState.fromRepository(row), bggId };
};
/**
 * Exactly the nine places of a 3 × 3 picture.
 */
const full = [1, 2, 3, 4, 5, 6, 7, 8, 9];

// Inserting into a full picture pushes 9 out, while removing leaves a null at the end. Moving 0 to
// 2 takes the 1 out first and then puts it at index 2 of the rest, which gives 2, 3, 1.
test.each([
  ['put', () => page.put(4, game(50)), [1, 2, 3, 4, 50, 6, 7, 8, 9]],
  ['inserted', () => page.insert(0, game(50)), [50, 1, 2, 3, 4, 5, 6, 7, 8]],
  ['cleared', () => page.clear(4), [1, 2, 3, 4, null, 6, 7, 8, 9]],
  ['removed', () => page.remove(4), [1, 2, 3, 4, 6, 7, 8, 9, null]],
  ['moved back', () => page.move(0, 2), [2, 3, 1, 4, 5, 6, 7, 8, 9]],
  ['moved forward', () => page.move(8, 0), [9, 1, 2, 3, 4, 5, 6, 7, 8]],
])('a game is %s, and what only the larger picture shows stays', (_, change, expected) => {
  app.store.dispatch(LoadBoardGameIdsImageRankingAction([...full, 10, 11]));
  change();
  expect(ids()).toEqual(expected);
  page.setGridSize(4);
  // The ids 10 and 11 lay beyond the nine places during the edit and must come through untouched.
  // The 4 × 4 picture has 16 places, and those without an id read as null.
  expect(ids().slice(9, 12)).toEqual([10, 11, null]);
});

test('games come from the log, and only those that it no longer has from BGG', async () => {
  // Not visible in the collection, yet it must be found in the log.
  const row = { ...GameRepository.empty(), name: 'Mine', bggId: 1, visible: 0 };
  await app.repository.gamesService.addGame(row);
  app.store.dispatch(LoadBoardGameIdsImageRankingAction([1, null, 3]));
  const names = () =>
    shown()
      .slice(0, 3)
      .map(({ game }) => game?.name);

  service.bgg.next({ match: '/xmlapi2/thing', status: 503 });
  expect(await page.loadMissingGames()).toBe('bgg_no_answer');
  expect(await page.loadMissingGames()).toBeNull();
  // Both attempts ask for 3 alone: 1 is in the log and null is a free place. The first meets the
  // 503, the second succeeds.
  expect(service.bgg.requests.map(({ query }) => query.id)).toEqual(['3', '3']);
  await readAll(app, ImageRankingShowContainerViewModel);
  expect(names()).toEqual(['Mine', undefined, service.bgg.world.games.get(3)?.name]);
});
