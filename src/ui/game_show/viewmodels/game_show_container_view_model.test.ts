import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { loadCurrentGameByBGGId, loadCurrentGameByGameState } from '#/commons/current_game';
import { updateGames } from '#/lists/games';
import type { EditCollection } from '#/models/edit_collection';
import type { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { testBackup } from '#/services/test_backup';
import { BGGUserIdCollectionBGGAction } from '#/store/collection_bgg';
import { GameShowContainerViewModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';
import { type BggForTests, startBggForTests } from '../../../../fake_bgg/with_relay';

let service: BggForTests;
let app: TestServices;
let page: ReturnType<typeof GameShowContainerViewModel.operations>;

vi.setConfig({ testTimeout: 20_000 });
const eventually = (check: () => unknown) => vi.waitFor(check, { timeout: 15_000 });

const HAND_MADE = 2;
const UNKNOWN = 300;

beforeAll(async () => {
  service = await startBggForTests();
});
afterAll(() => service.close());

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  service.bgg.reset();
  app = await testServices(service.newClient);
  app.store.dispatch(BGGUserIdCollectionBGGAction(1001));
  const game = (id: number, bggId: number) => ({ ...GameRepository.empty(), id, bggId });
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { ...game(1, baseGame().id), name: 'Base game', notes: 'Of the base game' },
        { ...game(HAND_MADE, 0), name: 'Made by hand' },
      ],
      players: [
        { name: 'Nora', me: 1 },
        { name: 'Ben', me: 0 },
      ],
      plays: [{ playDate: '2024-03-07 20:00:00', gameId: 1 }],
      playersPlays: [{ playId: 1, playerId: 1, seatOrder: 1 }],
      customFields: [{ name: 'Shelf', entity: 0, fieldType: 1, icon: 'mood', position: 0 }],
    }),
  );
  page = GameShowContainerViewModel.operations(app as never);
  await loadCurrentGameByBGGId(app, baseGame().id);
});

const baseGame = () => {
  const games = [...service.bgg.world.games.values()];
  const base = games.find(({ id }) => games.some(({ baseId }) => baseId === id));
  if (!base) throw new Error('No game has an expansion');
  return base;
};
const state = () => app.store.getState().currentGame;
const shown = () => state().currentGame as GameState;
const row = (id: number) => app.repository.gamesService.getGameById(id);
const openUnknown = () => loadCurrentGameByBGGId(app, UNKNOWN);

test('back from an expansion the game has its own notes, plays and fields again', async () => {
  await page.loadGamePage();
  expect(await page.loadExpansions()).toBeNull();
  const expansion = state().expansions?.[0];
  if (!expansion) throw new Error('No expansion was found');
  await page.openGame(expansion);
  await page.loadGamePage();
  expect(state()).toMatchObject({ local: false, extraData: [] });
  expect(state().boardGameGeek?.id).toBe(expansion.bggId);
  expect(app.store.getState().playsOnDialog.plays).toEqual([]);

  app.navigator.pop();
  await eventually(() => expect(shown().id).toBe(1));
  await page.loadGamePage();
  expect(state()).toMatchObject({ local: true, extraData: [{ name: 'Shelf' }] });
  expect(shown().notes).toBe('Of the base game');
  expect(app.store.getState().playsOnDialog.plays).toHaveLength(1);
});

test('what BGG answers late does not reach the page of another game', async () => {
  service.bgg.next({ match: '/xmlapi2/thing', delayMs: 500 });
  const loading = page.loadGamePage();
  await loadCurrentGameByGameState(app, { ...shown(), id: HAND_MADE });
  await loading;
  expect(shown()).toMatchObject({ name: 'Made by hand', average: null, numFans: null });
  expect(state().boardGameGeek).toBeNull();
  expect(await row(HAND_MADE)).toMatchObject({ average: null });
});

test('a page that was covered by that of another game shows its own again', async () => {
  page.onCovered();
  await openUnknown();
  page.onUncovered();
  expect(shown().id).toBe(1);
  expect(state().local).toBe(true);
});

test('quick changes keep each other, also in the collection', async () => {
  await updateGames(app);
  await Promise.all([
    page.updateMyRating(8.5),
    page.updateNotes('Sleeved'),
    page.updateTags(['family', 'short']),
    page.updateCalculateWinner('LOWER_SCORES'),
  ]);
  const changed = { myRating: 8.5, notes: 'Sleeved', calculateWinner: 'LOWER_SCORES' };
  expect(shown()).toMatchObject({ ...changed, tags: ['family', 'short'] });
  expect(await row(1)).toMatchObject({ myRating: 8.5, notes: 'Sleeved', tags: 'family,short' });
  const listed = app.store.getState().games.games.find(({ id }) => id === 1);
  expect(listed).toMatchObject(changed);
});

test('a field that is filled in twice has one value, a game that is lent twice one borrower', async () => {
  await page.loadGamePage();
  const [field] = state().extraData;
  if (!field) throw new Error('The game has no field');
  await Promise.all([page.saveCustomData(field, 'top'), page.saveCustomData(field, 'bottom')]);
  expect(await app.repository.customFieldsService.getCustomDatas()).toMatchObject([
    { value: 'bottom', entityId: 1 },
  ]);
  await page.lendGame('Ida');
  await page.lendGame('Ben');
  expect(app.store.getState().lents.lents).toMatchObject([{ name: 'Ben', game: { id: 1 } }]);
});

describe('a game that only BGG knows', () => {
  const owned: EditCollection = {
    own: true,
    prevowned: false,
    fortrade: false,
    want: false,
    wanttoplay: false,
    wanttobuy: false,
    wishlist: false,
    preordered: false,
    wishlistpriority: 3,
  };

  test('joins the collection, or says that it could not', async () => {
    await openUnknown();
    service.bgg.next({ match: '/xmlapi2/thing', status: 500, times: 9 });
    await app.repository.cacheService.deleteCacheByCacheIdAndType(UNKNOWN, 'BOARDGAME');
    expect(await page.addToCollection(owned)).toBe(false);
    expect(state().local).toBe(false);

    service.bgg.reset();
    expect(await page.addToCollection(owned)).toBe(true);
    expect(state().local).toBe(true);
    expect(await row(shown().id ?? 0)).toMatchObject({ bggId: UNKNOWN, visible: 1, own: 1 });
  });

  test('can be played without joining it', async () => {
    await openUnknown();
    expect(await page.prepareNewPlay()).toBe(true);
    const { game } = app.store.getState().newPlay;
    expect(await row(game?.id ?? 0)).toMatchObject({ bggId: UNKNOWN, visible: 0 });
    expect(state().local).toBe(false);
  });
});

test('of several copies one that BGG keeps stays in the list', async () => {
  const [first, second] = service.bgg.world.accounts[0]?.collection ?? [];
  if (!first || !second) throw new Error('The account has no games');
  first.gameId = baseGame().id;
  second.gameId = baseGame().id;
  await page.updateFromCopy({ ...(await copies())[0], collid: first.collid } as never, false);
  const remaining = () => state().copies?.map(({ collid }) => collid);

  service.bgg.next({ match: '/geekcollection.php', status: 500, times: 9 });
  expect(await page.deleteCopy(second.collid)).toBe(false);
  expect(remaining()).toContain(second.collid);

  service.bgg.reset();
  expect(await page.deleteCopy(second.collid)).toBe(true);
  expect(remaining()).not.toContain(second.collid);
  expect(shown().copies).toBe(remaining()?.length);
});

async function copies() {
  await page.loadCopies();
  return state().copies ?? [];
}

test('the lines of the score sheet keep their places', async () => {
  const lines = () => state().finalScoringCategories.map(({ name }) => name);
  await page.addFinalScoringCategory({ name: 'Towns', description: '' });
  await page.addFinalScoringCategory({ name: 'Roads', description: '' });
  await page.updateFinalScoringCategory(state().finalScoringCategories[0]?.id ?? 0, {
    name: 'Cities',
    description: 'Two points each',
  });
  expect(lines()).toEqual(['Cities', 'Roads']);
  await page.deleteFinalScoringCategory(state().finalScoringCategories[0]?.id ?? 0);
  expect(lines()).toEqual(['Roads']);
});

test('becoming a fan counts, and can be taken back', async () => {
  await page.loadGamePage();
  const before = shown().numFans ?? 0;
  await page.toggleFan();
  expect(shown()).toMatchObject({ numFans: before + 1, fanId: expect.any(String) });
  await page.toggleFan();
  expect(shown()).toMatchObject({ numFans: before, fanId: null });
});
