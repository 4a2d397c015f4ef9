/*
 * Checks the view model of the plays page against a test app with a small restored log, from the
 * dispatched action to what select shows. Tests of the lists call an operation on section and then
 * await read, since the shown plays follow only after the reads have run. The clock stands still
 * at noon on 10 March 2024, so today, its month and the periods counted back from it are fixed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readAll, testApp } from '#/app/test_app';
import { PlayRangeState } from '#/models/play_range_state';
import { testBackup } from '#/services/backup/test_backup';
import { PlaysListLayoutAction } from '#/store/preferences';
import { addPlay } from '#/ui/plays/add_play';
import { PlaysContainerViewModel } from './plays_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;
let section: ReturnType<typeof PlaysContainerViewModel.operations>;

beforeEach(async () => {
  // Only Date is faked; timers go on as usual, so asynchronous work in the app can still finish.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T12:00:00') });
  app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour' },
        { id: 2, name: 'Attic' },
      ],
      plays: [
        { id: 1, gameId: 1, playDate: '2019-01-01 10:00:00' },
        { id: 2, gameId: 1, playDate: '2024-03-01', tags: 'party' },
        { id: 3, gameId: 2, playDate: '2024-03-10 09:00:00' },
        { id: 4, gameId: 1, playDate: '2024-03-10' },
      ],
    }),
  );
  section = PlaysContainerViewModel.operations(app);
});
afterEach(() => {
  vi.useRealTimers();
});

const shown = () => PlaysContainerViewModel.select(app.store.getState());
const read = () => readAll(app, PlaysContainerViewModel);
const ids = () => shown().plays.map(({ id }) => id);

test('the calendar opens with the plays of today and a name for each play of the month', async () => {
  section.openCalendar();
  await read();
  expect(ids()).toEqual([3, 4]);
  expect(shown().events).toEqual({ '2024-03-10': ['Attic', 'Harbour'], '2024-03-01': ['Harbour'] });

  // The day and the month are set apart: the first decides the list, the second the events.
  section.onSelectDay('2019-01-01');
  section.onChangeMonth('2019-01-01 00:00:00', '2019-01-31 23:59:59');
  await read();
  expect(ids()).toEqual([1]);
  expect(shown().events).toEqual({ '2019-01-01': ['Harbour'] });
});

test('a new play has the day that was tapped in the calendar, and only today the hour', async () => {
  const dateOfNewPlay = async () => {
    await addPlay(app);
    return app.navigator.stack.at(-1)?.content;
  };
  section.openCalendar();
  expect(await dateOfNewPlay()).toMatchObject({ about: { dateTime: '2024-03-10 12:00:00' } });
  // As when the user leafs through the months.
  section.onSelectDay('2024-03-01');
  // Selecting a day does not count as a tap, so the new play still gets the present time.
  expect(await dateOfNewPlay()).toMatchObject({ about: { dateTime: '2024-03-10 12:00:00' } });
  section.onTapDay('2024-03-01');
  expect(await dateOfNewPlay()).toMatchObject({ about: { dateTime: '2024-03-01 00:00:00' } });
  // In the list layout the day that was tapped before no longer counts.
  app.store.dispatch(PlaysListLayoutAction('LIST'));
  expect(await dateOfNewPlay()).toMatchObject({ about: { dateTime: '2024-03-10 12:00:00' } });
});

test('a chosen period or tag takes the place of what was searched for', async () => {
  app.store.dispatch(PlaysListLayoutAction('LIST'));
  await read();
  expect(ids()).toEqual([3, 4, 2]);
  section.onSearch('harb');
  await read();
  // The search also reaches play 1 from 2019, which the list before it left out.
  expect(ids()).toEqual([4, 2, 1]);

  section.onChangeTagsFilter(['party']);
  await read();
  expect(ids()).toEqual([2]);
  section.onSearch('attic');
  section.onChangeRange({ ...PlayRangeState.init(), playRange: 'WEEK_1' });
  await read();
  // The range has cleared the search but not the tag. Only play 2 has that tag, and 1 March lies
  // nine days back, outside the week.
  expect(ids()).toEqual([]);
  section.showAllPlays();
  await read();
  expect(ids()).toEqual([3, 4, 2, 1]);
});

test('is busy until the last of several searches has ended, also badly', async () => {
  app.store.dispatch(PlaysListLayoutAction('LIST'));
  // The three reads overlap, as none is awaited before the next search starts.
  const searches = ['h', 'ha', 'harb'].map(text => {
    section.onSearch(text);
    return read();
  });
  expect(shown().loading).toBe(true);
  await Promise.all(searches);
  expect(shown().loading).toBe(false);

  vi.spyOn(app.repository.gamesService, 'getNames').mockRejectedValue(new Error('full disk'));
  section.onSearch('x');
  await expect(read()).rejects.toThrow('full disk');
  expect(shown().loading).toBe(false);
});
