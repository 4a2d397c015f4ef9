/*
 * Checks when keepCurrent reads a list and when it leaves it alone: after changes of tables or
 * settings, behind covered pages and after failures. The tests count runs in the shared reads,
 * which goes back to 0 with a new application before each test. What was last read is remembered
 * for a pair of store and reading, so a second keepCurrent within a test goes on from where the
 * first one stopped. A reading that must not happen gives no signal, so the tests wait a fixed
 * time before they count.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { Visibility } from '#/app/visibility';
import { eventually } from '#/async/test_eventually';
import { type Reading, reading } from '#/lists/reading';
import { testPlayer } from '#/models/test_records';
import { LoadingDashboardAction } from '#/store/dashboard';
import { LoadNumberOfPlayersFilterAction } from '#/store/games';
import { LoadPlayersAction } from '#/store/players';
import { keepCurrent } from './keep_current';

let app: Awaited<ReturnType<typeof testApp>>;
let reads: number;
let places: Reading;

beforeEach(async () => {
  app = await testApp();
  reads = 0;
  places = reading(['Location', 'Plays'], async ({ repository }) => {
    reads++;
    await repository.locationsService.getLocations();
  });
});

const addLocation = () =>
  app.repository.locationsService.addLocation({ id: null, name: 'Café', color: null });
const settled = () => new Promise(resolve => setTimeout(resolve, 50));

test('a visible list is read again when its tables change, and only then', async () => {
  const stop = keepCurrent(app, [places]);
  await eventually(() => expect(reads).toBe(1));
  // The list names only Location and Plays, so a lent item must leave the count at 1.
  await app.repository.lentsService.addLent({ id: null, gameId: 1, name: 'Ben', date: '2024' });
  await settled();
  expect(reads).toBe(1);
  await addLocation();
  await eventually(() => expect(reads).toBe(2));
  stop();
  await addLocation();
  await settled();
  expect(reads).toBe(2);
  // The list missed changes while it was covered, so it is read once more.
  keepCurrent(app, [places])();
  // keepCurrent starts a reading before it returns, so one that is stopped at once still finishes.
  // The first of these two starts sees the location added after the stop and makes 3; the second
  // finds the same tables and reads nothing.
  await settled();
  keepCurrent(app, [places])();
  await settled();
  expect(reads).toBe(3);
});

test('a covered page waits until it shows again, and then reads once', async () => {
  keepCurrent(app, [places]);
  await settled();
  app.visibility.isCovered = true;
  await addLocation();
  await addLocation();
  await settled();
  expect(reads).toBe(1);
  app.visibility.isCovered = false;
  await settled();
  // Both additions fall into one reading, because the state of the tables is compared and not the
  // number of changes.
  expect(reads).toBe(2);
});

test('a part of a page waits while it or its page is covered', async () => {
  const page = app.visibility;
  // The part has a visibility of its own but shares the store of its page. Uncovering the part
  // must not start a reading while the page is still covered.
  const part = { ...app, visibility: new Visibility(page) };
  part.visibility.isCovered = true;
  keepCurrent(part, [places]);
  page.isCovered = true;
  part.visibility.isCovered = false;
  await settled();
  expect(reads).toBe(0);
  page.isCovered = false;
  await settled();
  expect(reads).toBe(1);
});

test('a reading that failed is tried again when the view shows again', async () => {
  let isBroken = true;
  const failing = reading([], async () => {
    reads++;
    if (isBroken) throw new Error('no answer');
  });
  const failed = vi.fn();
  process.on('unhandledRejection', failed);
  keepCurrent(app, [failing])();
  await settled();
  process.off('unhandledRejection', failed);
  isBroken = false;
  // The failure left hasFailed set, so this start forgets the remembered tables and reads again,
  // now with success. The third start then has nothing to do, which makes 2 with the failed one.
  keepCurrent(app, [failing])();
  await settled();
  keepCurrent(app, [failing])();
  await settled();
  expect(reads).toBe(2);
});

test('readings that fail do not call each other, though each of them changes the state', async () => {
  const failing = [1, 2].map(() =>
    reading([], async ({ store }) => {
      reads++;
      await settled();
      // This wakes the store subscription while the reading still runs. Tables and settings are as
      // remembered, so that look reads nothing.
      store.dispatch(LoadingDashboardAction(reads % 2 === 0));
      throw new Error('no answer');
    }),
  );
  const failed = vi.fn();
  process.on('unhandledRejection', failed);
  const stop = keepCurrent(app, failing);
  // A failing reading takes about 50 ms, so five waits leave room for several more rounds if the
  // two did call each other.
  for (let i = 0; i < 5; i++) await settled();
  stop();
  process.off('unhandledRejection', failed);
  expect(reads).toBe(2);
});

test('a view hears of what could not be read, unless it still has what was read before', async () => {
  let isBroken = true;
  const hears = vi.fn();
  const list = reading(['Location'], async () => {
    if (isBroken) throw new Error('no answer');
  });
  const failed = vi.fn();
  process.on('unhandledRejection', failed);
  keepCurrent(app, [list], hears);
  await settled();
  expect(hears).toHaveBeenCalledTimes(1);
  // The first pass succeeds and sets wasRead. The second fails while that content is still there,
  // so the error is thrown on instead of going to hears.
  for (const isNowBroken of [false, true]) {
    isBroken = isNowBroken;
    await addLocation();
    await settled();
  }
  process.off('unhandledRejection', failed);
  // Views without an error boundary report the error.
  expect(failed).toHaveBeenCalledTimes(1);
  expect(hears).toHaveBeenCalledTimes(1);
});

test('only the latest choice shows or fails, however the one before ends', async () => {
  const failed = vi.fn();
  const hears = vi.fn();
  process.on('unhandledRejection', failed);
  const { store } = app;
  const list = reading(
    [],
    async (_, show) => {
      const chosen = store.getState().games.numberOfPlayersFilter;
      // Choices 1, 2 and 3 take 10, 20 and 30 ms, so the outdated ones end while the latest is
      // still under way.
      await new Promise(resolve => setTimeout(resolve, 10 * chosen));
      if (chosen === 1) throw new Error('no answer');
      show(LoadPlayersAction([testPlayer(chosen)]));
    },
    ({ games }) => [games.numberOfPlayersFilter],
  );
  const shown = new Set<number | undefined>();
  store.subscribe(() => shown.add(store.getState().players.players?.[0]?.id));
  keepCurrent(app, [list], hears);
  for (const count of [1, 2, 3]) store.dispatch(LoadNumberOfPlayersFilterAction(count));
  await settled();
  // The undefined comes from changes before any list arrived. Player 2 must not turn up, as choice
  // 3 had replaced that choice before its reading ended.
  expect([...shown]).toEqual([undefined, 3]);
  expect(hears).not.toHaveBeenCalled();

  // The third list must not pass for the first one, which cannot be read.
  store.dispatch(LoadNumberOfPlayersFilterAction(1));
  await settled();
  process.off('unhandledRejection', failed);
  // Going back to 1 is a new choice and resets wasRead, so this failure is heard although list 3
  // had been read.
  expect(hears).toHaveBeenCalledTimes(1);
});
