/*
 * Signs in to a fake BGG and loads collections from it, then checks the step, the problem and the
 * counts that the view model reads from the store. The fake service is shared by the tests, while
 * each test gets an app of its own that starts signed out. Faults handed to `service.bgg.next`
 * make the fake answer badly or late, which is how the tests reach the steps that need an error.
 */
import { beforeEach, expect, test } from 'vitest';
import type { App } from '#/app/app';
import { testApp } from '#/app/test_app';
import { eventually } from '#/async/test_eventually';
import { connectBGG, logoutBGG } from '#/modules/bgg_account';
import { getBGGUser } from '#/modules/bgg_user';
import { testServices } from '#/modules/jobs/test_services';
import type { Fault } from '../../../../../fake_bgg/faults';
import { bggForTests } from '../../../../../fake_bgg/test_bgg';
import { LoadBGGViewModel } from './load_bgg_view_model';

const service = await bggForTests();
let app: App;
let loadCollection: ReturnType<typeof LoadBGGViewModel.operations>['loadCollection'];

beforeEach(async () => {
  app = { ...(await testApp()), ...(await testServices(service.newClient)) };
  loadCollection = LoadBGGViewModel.operations(app).loadCollection;
  logoutBGG(app);
  await connectBGG(app);
});

/**
 * Reads the store anew at each call, so it can be asked again after every step of a test.
 */
const shown = () => LoadBGGViewModel.select(app.store.getState());
const nora = { username: 'nora', password: 'meeple' };
const login = '/login/api/v1';

test('shows what BGG has of the user, and needs no second sign-in', async () => {
  expect(shown()).toMatchObject({ step: 'ACCOUNT', problem: null });
  // Without a password `loadCollection` returns before it asks BGG for anything.
  await loadCollection({ ...nora, password: '' });
  expect(service.bgg.requests).toEqual([]);

  const found = { step: 'FOUND', problem: null, username: 'nora', countGames: 59 };
  await loadCollection(nora);
  expect(shown()).toMatchObject(found);
  // A game counts under each status it has, so the counters need not add up to the 59 games.
  expect(shown().counters).toContainEqual({ status: 'own', count: 42 });
  expect(getBGGUser(app)).toEqual(nora);
  // The id may arrive after `loadCollection` has ended, so the test waits for it.
  await eventually(() => expect(app.store.getState().collectionBGG.bggUserId).toBe(1004));

  // Not awaited yet, to see the state in between: the old games are gone at once, and an empty
  // list without a problem is the step LOADING.
  const again = connectBGG(app);
  expect(shown()).toMatchObject({ step: 'LOADING', countGames: 0 });
  await again;
  expect(shown()).toMatchObject(found);
});

test.each<[what: string, Fault | string, step: string, problem: string | null]>([
  ['a wrong password', { match: login, status: 401 }, 'ACCOUNT', 'bgg_no_login'],
  [
    'an answer that signs nobody in',
    { match: login, status: 200, headers: { 'set-cookie': 'SessionID=1' } },
    'ACCOUNT',
    'bgg_no_login',
  ],
  ['too many tries', { match: login, status: 429 }, 'ACCOUNT', 'bgg_too_many_requests'],
  ['a service that is down', { match: login, status: 503 }, 'ACCOUNT', 'bgg_no_answer'],
  [
    'a missing application token',
    { match: '/xmlapi2/collection', status: 401 },
    'PROBLEM',
    'bgg_no_token',
  ],
  ['a collection that BGG still prepares', 'patience', 'PREPARING', 'bgg_prepares_collection'],
  ['an empty collection', 'newcomer', 'EMPTY', null],
])('says what to do about %s', async (_, fault, step, problem) => {
  // A string is the name of a user whose collection the fake treats in a special way; an object is
  // a fault for the requests that match it.
  if (typeof fault !== 'string') service.bgg.next({ ...fault, times: 99 });
  const user = typeof fault === 'string' ? { ...nora, username: fault } : nora;
  await loadCollection(user);
  expect(shown()).toMatchObject({ step, problem });
  // A refused sign-in leaves no account behind. In the other cases it is kept, and that is why the
  // 401 for the collection leads to PROBLEM and not to ACCOUNT.
  expect(getBGGUser(app)).toEqual(step === 'ACCOUNT' ? null : user);
});

test('a password that was changed on BGG is asked for again', async () => {
  await loadCollection(nora);
  service.bgg.next({ match: login, status: 401 });
  await connectBGG(app);
  expect(shown()).toMatchObject({ step: 'ACCOUNT', problem: 'bgg_no_login' });
  expect(app.store.getState().collectionBGG).toMatchObject({ logged: false, bggUserId: null });
});

test.each([
  ['a newer sign-in', () => loadCollection({ ...nora, username: 'demo' }), 'demo'],
  ['signing out', () => logoutBGG(app), undefined],
])('%s is not undone by the answer to an older one', async (_, change, username) => {
  // The older sign-in ends once with success and once with a 401: neither may replace or remove
  // what came after it.
  for (const status of [undefined, 401]) {
    service.bgg.next({ match: login, delayMs: 150, ...(status && { status }) });
    const old = loadCollection(nora);
    // The change has to come while the old request is under way, so the test waits until the
    // service has received it. The delay of 150 ms leaves time for that.
    await eventually(() => expect(service.bgg.requests.at(-1)?.path).toBe(login));
    await change();
    await old;
    expect(getBGGUser(app)?.username).toBe(username);
    // Otherwise the wait in the second round could be satisfied by a request of the first.
    service.bgg.requests.length = 0;
  }
});
