import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { App } from '#/app/app';
import { openPage, readAll } from '#/app/test_app';
import { eventually } from '#/async/test_eventually';
import { type EditCollection, eachStatus } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import { GameRepository } from '#/models/repository/game_repository';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { testBackup } from '#/services/backup/test_backup';
import { LoadInfoPublishersAction } from '#/store/ads';
import { BGGUserIdCollectionBGGAction } from '#/store/collection_bgg';
import { TestPreferenceAction } from '#/store/preferences';
import { arrangeTabs } from '#/ui/game_show/viewmodels/arrange_tabs';
import { GameShowContainerViewModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';
import { bggForTests } from '../../../../fake_bgg/test_bgg';

const service = await bggForTests();
let app: TestServices;
/** As the page sees it. */
let pageApp: App;
let page: ReturnType<typeof GameShowContainerViewModel.operations>;

const HAND_MADE = 2;
const UNKNOWN = 300;

beforeEach(async () => {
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
  const stored = await row(1);
  if (!stored) throw new Error('The game is missing');
  open(GameState.fromRepository(stored));
});

const baseGame = () => {
  const games = [...service.bgg.world.games.values()];
  const base = games.find(({ id }) => games.some(({ baseId }) => baseId === id));
  if (!base) throw new Error('No game has an expansion');
  return base;
};
const state = () => pageApp.store.getState().currentGame;
const shown = () => state().currentGame as GameState;
const row = (id: number) => app.repository.gamesService.getGameById(id);
const readLog = () => readAll(pageApp, GameShowContainerViewModel);

function open(game: GameState, local = true) {
  pageApp = openPage(app, '/game', { game, local });
  page = GameShowContainerViewModel.operations(pageApp);
}

const openUnknown = () => open({ ...shown(), id: null, bggId: UNKNOWN }, false);

test('the page has what the log and BGG know of the game', async () => {
  await Promise.all([readLog(), page.loadGamePage()]);
  expect(state()).toMatchObject({ local: true, extraData: [{ name: 'Shelf' }] });
  expect(state().boardGameGeek?.id).toBe(baseGame().id);
  expect(state().allPlaysOfGame).toHaveLength(1);
  expect(shown()).toMatchObject({ notes: 'Of the base game', numFans: expect.any(Number) });

  openUnknown();
  await Promise.all([readLog(), page.loadGamePage()]);
  expect(state()).toMatchObject({ local: false, extraData: [], allPlaysOfGame: [] });
});

test('the publisher has its say on the page of its game alone, and as yet only for testers', () => {
  const { id: bggId } = baseGame();
  const publisher = { bggId, name: 'Woolly Games', image: 'https://a.example/1.png' };
  const content = { caption: null, paragraphs: [], video: null, url: null };
  app.store.dispatch(LoadInfoPublishersAction([{ ...publisher, ...content }]));
  const tabs = () => {
    const model = GameShowContainerViewModel.select(pageApp.store.getState());
    return arrangeTabs(model.orderGameSections, model).tabs.slice(0, 2);
  };
  expect(tabs()).toEqual(['INFO', 'DESCRIPTION']);
  app.store.dispatch(TestPreferenceAction(true));
  expect(tabs()).toEqual(['INFO', 'INFO_PUBLISHER']);
  openUnknown();
  expect(tabs()).toEqual(['INFO', 'DESCRIPTION']);
});

test('a game that is gone is no longer part of the collection', async () => {
  await app.repository.gamesService.deleteGameById(HAND_MADE);
  open({ ...shown(), id: HAND_MADE, bggId: 0 });
  void app.navigator.push('/game', { game: shown(), local: true });
  await readLog();
  expect(state().local).toBe(false);
  expect(app.navigator.stack, 'BGG does not know it either').toHaveLength(1);
});

test('a game that was deleted elsewhere gets a new row for a play that is logged from its page', async () => {
  await app.repository.gamesService.deleteGameById(1);
  await readLog();
  expect(await page.logPlay()).toBe(true);
  expect(await row(shown().id ?? 0)).toMatchObject({ bggId: baseGame().id, visible: 0 });
});

test('quick changes keep each other', async () => {
  await Promise.all([
    page.updateMyRating(8.5),
    page.updateNotes('Sleeved'),
    page.updateTags(['family', 'short']),
    page.updateCalculateWinner('LOWER_SCORES'),
  ]);
  const changed = { myRating: 8.5, notes: 'Sleeved', calculateWinner: 'LOWER_SCORES' };
  expect(shown()).toMatchObject({ ...changed, tags: ['family', 'short'] });
  expect(await row(1)).toMatchObject({ myRating: 8.5, notes: 'Sleeved', tags: 'family,short' });
});

test('a field that is filled in twice has one value, a game that is lent twice one borrower', async () => {
  await readLog();
  const [field] = state().extraData;
  if (!field) throw new Error('The game has no field');
  await Promise.all([page.saveCustomData(field, 'top'), page.saveCustomData(field, 'bottom')]);
  expect(await app.repository.customFieldsService.getCustomDatas()).toMatchObject([
    { value: 'bottom', entityId: 1 },
  ]);
  await page.lendGame('Ida');
  await page.lendGame('Ben');
  expect(await app.repository.lentsService.getLents()).toMatchObject([{ name: 'Ben', gameId: 1 }]);
  await readLog();
  expect(state().borrower).toBe('Ben');
  await page.endLoan();
  await readLog();
  expect(state().borrower).toBeNull();
});

describe('a game that only BGG knows', () => {
  const owned: EditCollection = {
    ...eachStatus(status => status === 'own'),
    wishlistpriority: 3,
  };

  test('joins the collection, or says that it could not', async () => {
    openUnknown();
    service.bgg.next({ match: '/xmlapi2/thing', status: 500, times: 9 });
    await app.repository.cacheService.deleteCacheByCacheIdAndType(UNKNOWN, 'BOARDGAME');
    expect(await page.addToCollection(owned)).toBe(false);
    expect(state().local).toBe(false);

    service.bgg.reset();
    expect(await page.addToCollection(owned)).toBe(true);
    expect(state().local).toBe(true);
    expect(await row(shown().id ?? 0)).toMatchObject({ bggId: UNKNOWN, visible: 1, own: 1 });
  });

  test('joins it with no status when it is rated, and BGG has the rating', async () => {
    openUnknown();
    expect(await page.updateMyRating(7.5)).toBe(true);
    await readLog();
    expect(state()).toMatchObject({ local: true, currentGame: { myRating: 7.5, own: false } });
    const entries = () =>
      service.bgg.world.accounts[0]?.collection.filter(({ gameId }) => gameId === UNKNOWN);
    await eventually(() => expect(entries()).toMatchObject([{ rating: 7.5 }]));
    expect(Object.values(entries()?.[0]?.flags ?? {})).not.toContain(true);
  });

  test('can be played without joining it', async () => {
    openUnknown();
    expect(await page.logPlay()).toBe(true);
    expect(await row(shown().id ?? 0)).toMatchObject({ bggId: UNKNOWN, visible: 0 });
    expect(state().local).toBe(false);
  });
});

/** The game is there twice. */
function twoEntries() {
  const [first, second] = service.bgg.world.accounts[0]?.collection ?? [];
  if (!first || !second) throw new Error('The account has no games');
  for (const entry of [first, second]) entry.gameId = baseGame().id;
  return [first, second] as const;
}

test('of several copies one that BGG keeps stays in the list', async () => {
  const [first, second] = twoEntries();
  await page.updateFromCopy(first as never, false);
  const remaining = () => state().copies?.map(({ collid }) => collid);

  service.bgg.next({ match: '/geekcollection.php', status: 500, times: 9 });
  expect(await page.deleteCopy(second.collid)).toBe(false);
  expect(remaining()).toContain(second.collid);

  service.bgg.reset();
  expect(await page.deleteCopy(second.collid)).toBe(true);
  expect(remaining()).not.toContain(second.collid);
  expect(shown().copies).toBe(remaining()?.length);
});

test('notes that are only here stay when another copy stands for the game', async () => {
  const [first, second] = twoEntries();
  Object.assign(first, { comment: 'In the cellar' });
  Object.assign(second, { comment: 'With sleeves' });
  await page.updateFromCopy(first as never, false);
  expect(shown().notes).toBe('In the cellar\n\n· · ·\n\nOf the base game');
  await page.updateFromCopy(second as never, false);
  expect(shown().notes).toContain('With sleeves');
  expect(shown().notes).toContain('Of the base game');
});

test('a copy that is chosen has the status that it has on BGG by now', async () => {
  const [entry] = twoEntries();
  const copy = (await copies()).find(({ collid }) => collid === entry.collid);
  entry.flags = { ...entry.flags, own: false, prevowned: true };
  expect(await page.updateFromCopy(copy as never, false)).toBeNull();
  expect(shown()).toMatchObject({ own: false, prevowned: true });
});

test('a copy is gone although the answer of BGG was lost', async () => {
  const [copy] = await copies();
  if (!copy) throw new Error('There is no copy');
  await page.updateFromCopy(copy, false);
  const answer = { match: '/geekcollection.php', status: 502, isCarriedOut: true };
  service.bgg.next(answer);
  expect(await page.deleteCopy(copy.collid)).toBe(true);
});

async function copies() {
  await page.loadCopies();
  return state().copies ?? [];
}

test('the lines of the score sheet keep their places', async () => {
  const lines = () => state().finalScoringCategories?.map(({ name }) => name);
  await page.addFinalScoringCategory({ name: 'Towns', description: '' });
  await page.addFinalScoringCategory({ name: 'Roads', description: '' });
  await readLog();
  await page.updateFinalScoringCategory(state().finalScoringCategories?.[0]?.id ?? 0, {
    name: 'Cities',
    description: 'Two points each',
  });
  await readLog();
  expect(lines()).toEqual(['Cities', 'Roads']);
  await page.deleteFinalScoringCategory(state().finalScoringCategories?.[0]?.id ?? 0);
  await readLog();
  expect(lines()).toEqual(['Roads']);
});

test('becoming a fan counts, and can be taken back', async () => {
  await page.loadGamePage();
  const before = shown().numFans ?? 0;
  await page.toggleFan();
  expect(shown()).toMatchObject({ numFans: before + 1, fanId: expect.any(String) });
  await page.toggleFan();
  expect(shown()).toMatchObject({ numFans: before, fanId: null });

  service.bgg.expire();
  service.bgg.next({ match: '/login/api/v1', status: 401 });
  expect(await page.toggleFan()).toBe('bgg_no_login');
});

test('a late answer about all fans does not undo the tap that made the user one', async () => {
  const ask = app.bgg.getFan.bind(app.bgg);
  vi.spyOn(app.bgg, 'getFan').mockImplementationOnce(async (...game) => {
    const answer = await ask(...game);
    await page.toggleFan();
    return answer;
  });
  await page.loadGamePage();
  expect(shown().fanId).toEqual(expect.any(String));
});

test('a tap does not wait for a page that was prepared, as BGG never answers it', async () => {
  vi.spyOn(app.bgg, 'getFan').mockReturnValueOnce(new Promise(() => {}));
  void page.loadGamePage();
  expect(await page.toggleFan()).toBeNull();
});

test('a number of fans that BGG did not tell stays unknown', async () => {
  service.bgg.next({ match: '/api/fans', status: 503 });
  await page.loadGamePage();
  await page.toggleFan();
  expect(shown()).toMatchObject({ numFans: null, fanId: expect.any(String) });
});

test('files are those of the language that was chosen last', async () => {
  await page.loadFiles();
  const [first, second] = state().files?.config.languages ?? [];
  if (!first || !second) throw new Error('All files have the same language');
  const match = `/api/files?languageid=${first.languageid}`;
  service.bgg.next({ match, delayMs: 200 });
  await Promise.all([page.loadFilesByLanguage(first), page.loadFilesByLanguage(second)]);
  const languages = state().files?.files.map(({ language }) => language);
  expect(new Set(languages)).toEqual(new Set([second.name]));
});
