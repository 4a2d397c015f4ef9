/*
 * Drives the operations of the explore and ranking pages against a fake BGG and looks at the
 * outcome through select, as the pages do. The fake service is shared by all tests, but each test
 * gets a new app with its own store. Delays and faults are set with `service.bgg.next` before the
 * request they are meant for.
 */
import { beforeEach, expect, test } from 'vitest';
import { readAll } from '#/app/test_app';
import { type TestServices, testServices } from '#/modules/jobs/test_services';
import { Answer, ExploreAddBGGUserNameAction } from '#/store/explore';
import { bggForTests } from '../../../../fake_bgg/test_bgg';
import { ExploreContainerViewModel } from './explore_container_view_model';
import { RankingContainerViewModel } from './ranking_container_view_model';

const service = await bggForTests();
let app: TestServices;
let page: ReturnType<typeof ExploreContainerViewModel.operations>;

beforeEach(async () => {
  app = await testServices(service.newClient);
  page = ExploreContainerViewModel.operations(app);
});

const shown = () => ExploreContainerViewModel.select(app.store.getState());
/**
 * Takes the section from those on offer, as a tap would, and throws if it is missing, so that a
 * test fails here and not at a later expectation.
 */
const choose = (name: string) => {
  const section = shown().sections?.find(({ username }) => username === name);
  if (!section) throw new Error(`${name} is not on offer`);
  page.selectSection(section);
};

const addPlayer = (name: string, bggUsername: string) =>
  app.repository.playersService.addPlayer({
    id: null,
    name,
    bggUsername,
    color: null,
    image: null,
    me: 0,
    isAnonymous: 0,
    isAutoma: 0,
  });

test('players and typed names are on offer once each, the own account only if it was typed', async () => {
  await addPlayer('Nora', 'nora');
  // The app's own account is "demo", so this player has to drop out of the sections in spite of
  // the capitals.
  await addPlayer('I myself', 'DEMO');
  for (const name of ['alexwood', 'Nora']) {
    app.store.dispatch(ExploreAddBGGUserNameAction(name));
  }
  await readAll(app, ExploreContainerViewModel);
  // The player "nora" comes before the typed "Nora" and replaces it, as the two differ only in
  // case.
  expect(shown().sections?.map(({ username }) => username)).toEqual(['nora', 'alexwood']);

  // Trimmed and compared without case this is the player Nora: she is selected, and the typed
  // names stay as they were.
  await page.addBGGUser(' NORA ');
  expect(shown().selectedSection?.player?.name).toBe('Nora');
  expect(app.store.getState().explore.exploreBGGUsers).toEqual(['alexwood', 'Nora']);
  // The own account is left out only among the players. Typed, it becomes a section like any
  // other, without a player.
  await page.addBGGUser('demo');
  expect(shown().selectedSection).toMatchObject({ username: 'demo', player: null });
});

test('switching to another user and back never shows the wrong games', async () => {
  await page.addBGGUser('nora');
  // The delay lets the answer for nora arrive after the one for alexwood, although it was asked
  // for first.
  service.bgg.next({ match: '/xmlapi2/collection?username=nora', delayMs: 300 });
  const late = page.loadCollection('nora');
  await page.addBGGUser('alexwood');
  expect(shown().userCollection).toBeNull();
  await page.loadCollection('alexwood');
  const ofAlex = shown().userCollection;
  expect(ofAlex?.items).toHaveLength(25);
  expect(await late).toBeNull();
  // The very same object as before: the late answer went to nora's place in the store and left
  // this one alone.
  expect(shown().userCollection).toBe(ofAlex);

  // Her games are there without another loadCollection, because the late answer was kept.
  choose('nora');
  expect(shown().userCollection?.items).toHaveLength(60);
  page.changeUserType('PLAYS');
  expect(shown().userPlays).toBeNull();
});

test('an answer that the user still waits for is not asked for again', async () => {
  // Both calls start before an answer can come, so the second has to join the first. The requests
  // are counted at the fake BGG, not in the app.
  await Promise.all([page.loadPlays('nora'), page.loadPlays('nora')]);
  const requests = service.bgg.requests.filter(({ path }) => path === '/xmlapi2/plays');
  expect(requests).toHaveLength(1);
});

// Each row names the fault and the text key that has to come back. '/nothing' matches no request
// made here, so in the first row the fake BGG answers an unknown user in its own way.
test.each([
  ['nobody there', 'bgg_no_collection', { match: '/nothing' }],
  ['a refusal', 'bgg_too_many_requests', { match: '/xmlapi2/collection', status: 429, times: 9 }],
  ['a service that is down', 'bgg_no_answer', { match: '/xmlapi2/collection', status: 503 }],
  [
    'something else',
    'bgg_unreadable',
    { match: '/xmlapi2/collection', status: 200, body: '<html>New look!</html>' },
  ],
])('%s is said at once', async (_, problem, fault) => {
  await page.addBGGUser('some-unknown');
  service.bgg.next(fault);
  expect(await page.loadCollection('some-unknown')).toBe(problem);
  expect(shown().userCollection).toBeNull();
});

test('another tap on what shows asks for it anew, and leaves it there', async () => {
  await page.addBGGUser('nora');
  await page.loadCollection('nora');
  // Adding nora has already chosen 'GAMES', so this is a second tap: the answer turns old, yet its
  // 60 games stay.
  page.changeUserType('GAMES');
  const { userCollection } = shown();
  expect(userCollection && Answer.isOld(userCollection)).toBe(true);
  expect(userCollection?.items).toHaveLength(60);
});

test('a play is handed over with its players, scores and winner', async () => {
  await page.addBGGUser('nora');
  await page.loadPlays('nora');
  // A play with a winner, so that `winner` is compared with true at least once.
  const play = shown().userPlays?.items.find(({ players }) => players.some(({ win }) => win));
  if (!play) throw new Error('Nobody has won');
  page.sharePlay(play);
  // What the share page has to receive: the date with midnight added, and seats numbered from 0 in
  // the order of the players.
  const about = {
    playDate: `${play.date} 00:00:00`,
    gameBggId: play.gameId,
    players: play.players.map(({ name, username, score, win }, seatOrder) => ({
      name,
      bggUsername: username,
      score,
      winner: win,
      seatOrder,
    })),
  };
  expect(app.navigator.stack.at(-1)?.content).toMatchObject({ route: '/sharePlay', about });
});

test('a ranking that comes late stays in its own category', async () => {
  const ranking = RankingContainerViewModel.operations(app);
  const names = () => RankingContainerViewModel.select(app.store.getState()).ranking;
  service.bgg.next({ match: '/browse/boardgame', delayMs: 300 });
  const late = ranking.loadRanking('ALL');
  ranking.selectCategory('WARGAMES');
  await ranking.loadRanking('WARGAMES');
  const wargames = names();
  await late;
  expect(names()).toBe(wargames);
  ranking.selectCategory('ALL');
  // The late ranking was stored after all, under 'ALL', and shows as soon as that category is
  // chosen.
  expect(names()?.items.length).toBeGreaterThan(wargames?.items.length ?? 0);
});
