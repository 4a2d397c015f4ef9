/*
 * Checks what is shared from the calendar and from the list as month, period, tags and searched
 * text change in turn. The steps build on each other: each keeps the state that the one before it
 * left in the store.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { updateShownPlays } from '#/lists/plays';
import { PlayRangeState } from '#/models/play_range_state';
import { testBackup } from '#/services/backup/test_backup';
import {
  LoadPlayRangeAction,
  LoadPlaysCalendarRangeAction,
  LoadPlaysTagsFilterAction,
  SearchPlaysAction,
} from '#/store/plays';
import { PlaysActionsViewModel } from './plays_actions_view_model';

beforeEach(() => {
  // Only Date is faked, so real timers still run. The fixed day puts the plays of 8 and 9 March
  // into the last 7 days and leaves those of February out.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T12:00:00') });
});
afterEach(() => {
  vi.useRealTimers();
});

test('shares the games of the month or period that shows', async () => {
  const app = await testApp();
  await app.repository.backupService.restoreBackup(
    testBackup({
      games: [
        { id: 1, name: 'Harbour', urlImage: 'https://example.org/1.jpg' },
        { id: 2, name: 'Attic' },
      ],
      plays: [
        { gameId: 1, playDate: '2024-02-29 23:00:00', quantity: 3 },
        { gameId: 2, playDate: '2024-02-01' },
        { gameId: 2, playDate: '2024-03-09' },
        { gameId: 1, playDate: '2024-03-08', quantity: 2, tags: 'party', noInStats: 1 },
      ],
    }),
  );
  const { getPlaysToShare, changePlaysListLayout } = PlaysActionsViewModel.operations(app);
  const month = (first: string, last: string) =>
    app.store.dispatch(LoadPlaysCalendarRangeAction([`${first} 00:00:00`, `${last} 23:59:59`]));

  // The range runs to the last second of the 29th, so the play at 23:00 counts: 3 of Harbour and 1
  // of Attic make 4. Attic has no picture and is missing from the covers.
  month('2024-02-01', '2024-02-29');
  expect(await getPlaysToShare()).toMatchObject({
    title: 'Games played in February 2024',
    subtitle: '4 plays',
    infoGames: [{ game: { name: 'Harbour' } }, { game: { name: 'Attic' } }],
    covers: [{ image: 'https://example.org/1.jpg', countPlays: 3 }],
  });
  month('2024-01-01', '2024-01-31');
  expect(await getPlaysToShare()).toBeNull();

  // Leaves the calendar for the list, where the period counts instead of the month: 1 play of
  // Attic and 2 of Harbour make 3, the one marked noInStats included.
  changePlaysListLayout();
  const range = { ...PlayRangeState.init(), playRange: 'WEEK_1' } as const;
  app.store.dispatch(LoadPlayRangeAction(range));
  expect(await getPlaysToShare()).toMatchObject({
    title: 'My week in games',
    subtitle: '3 plays',
  });

  app.store.dispatch(LoadPlaysTagsFilterAction(['holiday', 'party']));
  // Tags narrow the picture by the ids of the plays in the store, so these have to be brought up
  // to date first. One matching tag is enough: no play has 'holiday', yet the 2 with 'party' are
  // found.
  await updateShownPlays(app);
  expect(await getPlaysToShare()).toMatchObject({
    title: 'holiday, party – Last 7 days',
    subtitle: '2 plays',
  });

  // A search overrides both the tags and the week that are still set, so the 3 plays of February
  // join the 2 of March.
  app.store.dispatch(SearchPlaysAction('harb'));
  await updateShownPlays(app);
  expect(await getPlaysToShare()).toMatchObject({ title: 'harb', subtitle: '5 plays' });
});
