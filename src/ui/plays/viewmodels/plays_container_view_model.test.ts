import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateListPlays } from '#/lists/plays';
import { PlayRangeState } from '#/models/play_range_state';
import { testBackup } from '#/services/test_backup';
import { PlaysContainerViewModel } from './plays_container_view_model';

let app: Awaited<ReturnType<typeof testApp>>;
let section: ReturnType<typeof PlaysContainerViewModel.operations>;

beforeEach(async () => {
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
const ids = () => shown().plays.map(({ id }) => id);

test('the calendar opens with the plays of today and a name for each play of the month', async () => {
  await section.open('CALENDAR');
  expect(ids()).toEqual([3, 4]);
  expect(shown().events).toEqual({ '2024-03-10': ['Attic', 'Harbour'], '2024-03-01': ['Harbour'] });

  await section.onSelectDay('2019-01-01');
  await section.onChangeMonth('2019-01-01 00:00:00', '2019-01-31 23:59:59');
  expect(ids()).toEqual([1]);
  expect(shown().events).toEqual({ '2019-01-01': ['Harbour'] });
});

test('what was searched for stays in sight when plays change, until something else is wanted', async () => {
  await section.open('LIST');
  expect(ids()).toEqual([3, 4, 2]);
  await section.onSearch('harb');
  await updateListPlays(app);
  expect(ids()).toEqual([4, 2, 1]);

  await section.onChangeTagsFilter(['party']);
  expect(ids()).toEqual([2]);
  await section.onSearch('attic');
  await section.onChangeRange({ ...PlayRangeState.init(), playRange: 'WEEK_1' });
  expect(ids()).toEqual([]);
  await section.showAllPlays();
  expect(ids()).toEqual([3, 4, 2, 1]);

  await section.onSearch('attic');
  section.close();
  await section.open('LIST');
  expect(ids()).toEqual([3, 4, 2, 1]);
});

test('is busy until the last of several searches has ended, also badly', async () => {
  const searches = ['h', 'ha', 'harb'].map(section.onSearch);
  expect(shown().loading).toBe(true);
  await searches[0];
  expect(shown().loading).toBe(true);
  await Promise.all(searches);
  expect(shown().loading).toBe(false);

  vi.spyOn(app.repository.gamesService, 'getNames').mockRejectedValue(new Error('full disk'));
  await expect(section.onSearch('x')).rejects.toThrow('full disk');
  expect(shown().loading).toBe(false);
});
