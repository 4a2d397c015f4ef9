/*
 * Checks when waiting changes are sent to a fake BGG, when sending holds back, and what the user
 * is told. Each test saves plays as the newcomer, the fake's second account, makes sign-in or
 * upload fail, and then starts the sending again. Every start is followed by `allSent` before
 * requests, messages or plays are counted.
 */
import { beforeEach, expect, test } from 'vitest';
import { loadBGGCollection } from '#/modules/bgg_account';
import type { TestServices } from '#/modules/jobs/test_services';
import { UsernameCollectionBGGAction } from '#/store/collection_bgg';
import { sendChangesOnReturn, startSendingChanges } from '#/sync/start_sending';
import { allSent, newcomer, newcomersApp, savePlay } from '#/sync/test_uploads';
import { oddAnswers } from '../../fake_bgg/faults';
import { bggForTests } from '../../fake_bgg/test_bgg';

const service = await bggForTests();
let app: TestServices;

beforeEach(async () => {
  app = await newcomersApp(service.newClient);
});

test('BGG is not asked again and again to sign in with an old password', async () => {
  // An outage, not a refusal: both plays stay here, waiting, and the password is not yet held to
  // be wrong.
  service.bgg.next({ match: '/login/api/v1', status: 503, times: 2 });
  for (const _ of [1, 2]) {
    await savePlay(app);
    await allSent();
  }
  // Empties the fake's own list, so that only requests made with the old password are counted.
  service.bgg.requests.length = 0;
  app.store.dispatch(UsernameCollectionBGGAction({ ...newcomer, password: 'old' }));
  sendChangesOnReturn(app);
  for (let i = 0; i < 5; i++) {
    app.platform.page.bringBack('connection');
    await allSent();
  }
  // Five returns of the connection, one sign-in: after the refusal, `sendChanges` stops at
  // `hasRefused` before it asks BGG anything.
  expect(service.bgg.requests.map(({ path }) => path)).toEqual(['/login/api/v1']);

  await loadBGGCollection(app, newcomer);
  await allSent();
  expect(service.bgg.world.accounts[1]?.plays).toHaveLength(2);
});

test('whoever has changed the password on BGG hears once that it lets nobody in', async () => {
  const told: string[] = [];
  // Replaced before the first play is saved, so that no message is missed.
  app = { ...app, tell: text => void told.push(text) };
  const send = async () => {
    await savePlay(app);
    await allSent();
  };
  service.bgg.next({ match: '/login/api/v1', status: 503 });
  await send();
  expect(told).toEqual([]);

  app.store.dispatch(UsernameCollectionBGGAction({ ...newcomer, password: 'old' }));
  await send();
  await send();
  startSendingChanges(app);
  await allSent();
  expect(told).toEqual([app.texts.text('bgg_no_login')]);
});

test('what BGG refused, perhaps only because it was busy, is told once and sent again an hour later', async () => {
  const told: string[] = [];
  app = { ...app, tell: text => void told.push(text) };
  const busy = 'The database is busy. Please try again later.';
  service.bgg.next({ match: '/geekplay.php', ...oddAnswers.refusal(busy), times: 2 });
  await savePlay(app);
  await allSent();
  const sent = () => service.bgg.requests.filter(({ path }) => path === '/geekplay.php').length;
  // The first start comes right after the refusal and sends nothing, so the count stays 1. The
  // second, with the date moved back, is refused again, and the third gets through.
  for (const count of [1, 2, 3]) {
    startSendingChanges(app);
    await allSent();
    expect(sent()).toBe(count);
    // 61 minutes is just past the hour, so the next start may send again without the test having
    // to wait.
    const hourAgo = new Date(Date.now() - 61 * 60_000).toISOString();
    await app.repository.database.run(
      "UPDATE BggChange SET data = json_set(data, '$.refusedDate', ?)",
      [hourAgo],
    );
  }
  expect(service.bgg.world.accounts[1]?.plays).toHaveLength(1);
  // Two refusals with the same words make one message.
  expect(told).toEqual([expect.stringContaining(busy)]);
});
