/*
 * Runs the readings of the plays section and the dashboard against a restored backup and checks
 * what ends up in the store. A test dispatches the user's choices first, since a reading takes its
 * settings from the store as it starts, then awaits the update and compares ids. The clock is
 * fixed and a new app is built before each test, so periods that count back from today have known
 * results.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateColletions, updateShownPlays } from '#/lists/plays';
import { PlayRangeState } from '#/models/play_range_state';
import type { PlayState } from '#/models/play_state';
import { PlaysModule } from '#/modules/plays_module';
import { testBackup } from '#/services/backup/test_backup';
import { createDemoLog } from '#/services/demo/demo_log';
import { LoadPlayRangeAction, LoadPlaysTagsFilterAction, SearchPlaysAction } from '#/store/plays';
import { PlaysListLayoutAction } from '#/store/preferences';

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  // Only `Date` is faked, so real timers still let awaited work finish. It is set before the app
  // is built because the calendar test relies on this day being the selected one at the start.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T12:00:00') });
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour' },
        { id: 2, name: 'Fährhafen', visible: 0 },
      ],
      players: [{ id: 1, name: 'Zoe', me: 1 }],
      plays: [
        { id: 1, gameId: 1, playDate: '2019-01-01 10:00:00', tags: 'finale' },
        { id: 2, gameId: 1, playDate: '2024-03-01', quantity: 3, tags: 'finale,party' },
        { id: 3, gameId: 2, playDate: '2024-03-10 09:00:00' },
        // Planned for tonight.
        { id: 4, gameId: 1, playDate: '2024-03-10 20:00:00', tags: 'party' },
      ],
      playersPlays: [{ playId: 3, playerId: 1 }],
    }),
  );
});
afterEach(() => {
  vi.useRealTimers();
});

const shown = () => app.store.getState().plays.plays.map(({ id }) => id);

/** Keeps the shown lists, from now on. */
function follow() {
  // Subscribers run after every dispatch, also for the loading flag, so lists are compared by
  // reference and kept only when replaced. The list that is there at the start is not recorded.
  const lists: (readonly PlayState[])[] = [];
  let last = app.store.getState().plays.plays;
  app.store.subscribe(() => {
    const { plays } = app.store.getState().plays;
    if (plays !== last) lists.push(plays);
    last = plays;
  });
  return lists;
}

// The end day counts in full: up to 1 March still includes play 2 of that day. Of several tags one
// is enough: play 4 has `party`, play 1 has `finale`, play 2 has both, and play 3 has none and
// drops out.
test.each<[Partial<PlayRangeState>, string[], number[]]>([
  [{ playRange: 'ALL' }, [], [4, 3, 2, 1]],
  [{ playRange: 'MONTHS_1' }, [], [4, 3, 2]],
  [{ playRange: 'FROM_DAY', fromDay: '2024-03-02 00:00:00' }, [], [4, 3]],
  [{ playRange: 'FROM_TO_DAY', fromToDay2: '2024-03-01 00:00:00' }, [], [2, 1]],
  [{ playRange: 'ALL' }, ['finale', 'party'], [4, 2, 1]],
])('lists the plays of %o with one of %o', async (range, tags, expected) => {
  app.store.dispatch(LoadPlayRangeAction({ ...PlayRangeState.init(), ...range }));
  app.store.dispatch(LoadPlaysTagsFilterAction(tags));
  app.store.dispatch(PlaysListLayoutAction('LIST'));
  await updateShownPlays(app);
  expect(shown()).toEqual(expected);
});

test('finds plays by the game, also one that has left the collection', async () => {
  app.store.dispatch(PlaysListLayoutAction('LIST'));
  // The answer for a text that has been typed over never shows.
  const reads = ['hafen', 'HARB'].map(text => {
    // Both readings start before either can answer. The first remembers `hafen` as its choice, and
    // by the time it has its ids the store holds `HARB`, so it stops without showing anything.
    app.store.dispatch(SearchPlaysAction(text));
    return updateShownPlays(app);
  });
  const lists = follow();
  await Promise.all(reads);
  expect(lists.map(plays => plays.map(({ id }) => id))).toEqual([[4, 2, 1]]);
  app.store.dispatch(SearchPlaysAction('hafen'));
  await updateShownPlays(app);
  expect(shown()).toEqual([3]);
});

test('the section has the plays of the selected day and the marks of its month, or the list', async () => {
  // No layout has been chosen yet, so this covers the calendar that the app starts with.
  await updateShownPlays(app);
  expect(shown()).toEqual([4, 3]);
  const { events } = app.store.getState().plays;
  // The marks cover all of March, newest first: plays 4, 3 and 2. Play 2 is not on the selected
  // day, so it is missing from the list above.
  expect(events.map(({ game }) => game.name)).toEqual(['Harbour', 'Fährhafen', 'Harbour']);

  app.store.dispatch(PlaysListLayoutAction('LIST'));
  await updateShownPlays(app);
  expect(shown()).toEqual([4, 3, 2]);
});

test('the numbers of the dashboard', async () => {
  await updateColletions(app);
  const { collection } = app.store.getState().dashboard;
  // The hidden game is not counted, but its play is. Quantities are added up: 1 + 3 + 1 + 1 = 6.
  expect(collection).toMatchObject({ countGames: 1, countPlays: 6 });
});

test('a long list shows its newest plays while the others are still on their way', async () => {
  await app.repository.backupService.restoreBackup(createDemoLog({ plays: 1100 }));
  app.store.dispatch(LoadPlayRangeAction({ ...PlayRangeState.init(), playRange: 'ALL' }));
  app.store.dispatch(PlaysListLayoutAction('LIST'));
  const first = follow();
  await updateShownPlays(app);
  const { plays } = app.store.getState().plays;
  // The first part holds 500 plays and the store has no others to fill in, so the first list is
  // that short. The parts in between are not shown, only the whole.
  expect(first.map(({ length }) => length)).toEqual([500, plays.length]);
  expect(shown()).toEqual(await app.repository.playsService.getAllPlayIds());
  expect(plays).toEqual(await PlaysModule.getAllPlays(app));

  // Later on the list never gets shorter under the finger, and its top is up to date first.
  await app.repository.playsService.updatePlayNotes(shown()[0] ?? 0, 'Rematch');
  const later = follow();
  await updateShownPlays(app);
  // Now the first list is already complete, because the former plays stand in for those that are
  // still to be read.
  expect(later.map(({ length }) => length)).toEqual([plays.length, plays.length]);
  expect(later.map(([top]) => top?.notes)).toEqual(['Rematch', 'Rematch']);
});
