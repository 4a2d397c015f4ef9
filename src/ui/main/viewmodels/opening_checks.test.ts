/*
 * Runs the opening checks on applications kept in memory and looks at what they leave behind:
 * calls to BGG, snack bars, dialogs, pages and preferences. Running them twice on one application
 * stands for a second start, which shows what must happen only once. Where calls to BGG are
 * counted, BGGTaskModule is spied on. The date stands still at a fixed noon, so a test that needs
 * another day moves either the stored date or the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { SnackBar } from '#/app/snack_bars';
import { testApp } from '#/app/test_app';
import { PlayerState } from '#/models/player_state';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import { collectionTitles, JobError, runJob } from '#/modules/jobs/job';
import { mergePlayers } from '#/modules/merge_players';
import { savePlayer } from '#/modules/new_player';
import { memoryPlatform } from '#/platform/platform';
import { testBackup } from '#/services/backup/test_backup';
import { tableChanges } from '#/services/database/table_changes';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';
import {
  DailyBGGSyncAction,
  InstalledDateAction,
  LastSyncDateAction,
  VersionAppPreferenceAction,
} from '#/store/preferences';
import { TabAction } from '#/store/tab';
import { openNewPlay } from '#/ui/widgets/plays/open_new_play';
import { runOpeningChecks } from './opening_checks';

const now = '2024-03-10 12:00:00';

beforeEach(() => {
  // Only Date is replaced. Timers stay real, as expect.poll needs them to go on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(now) });
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

// The limit itself is not due: 86,400 seconds after the last refresh nothing happens, one second
// later it does. A missing or unreadable date counts as due.
test.each([
  ['never', null, true],
  ['a second more than a day ago', '2024-03-09 11:59:59', true],
  ['exactly a day ago', '2024-03-09 12:00:00', false],
  ['at an unreadable time', 'yesterday', true],
])('games refreshed %s', async (_, lastSyncDate, isDue) => {
  const refresh = vi.spyOn(BGGTaskModule, 'performUpdateDatabaseDailyFromBGG').mockResolvedValue();
  const app = await testApp();
  if (lastSyncDate) app.store.dispatch(LastSyncDateAction(lastSyncDate));
  await runOpeningChecks(app);
  // The first run wrote the date of the refresh, so this one finds nothing due.
  await runOpeningChecks(app);
  expect(refresh).toHaveBeenCalledTimes(isDue ? 1 : 0);
});

test('games are refreshed once no other job is in the way', async () => {
  const refresh = vi.spyOn(BGGTaskModule, 'performUpdateDatabaseDailyFromBGG').mockResolvedValue();
  const app = await testApp();
  // A running job makes the daily refresh give up before it writes its date, so it is still due in
  // the second run.
  app.progress.changeWorkingInBackground(true);
  await runOpeningChecks(app);
  expect(refresh).not.toHaveBeenCalled();
  app.progress.changeWorkingInBackground(false);
  await runOpeningChecks(app);
  expect(refresh).toHaveBeenCalledOnce();
});

test('brings new plays from BGG only to those who want that', async () => {
  const download = vi.spyOn(BGGTaskModule, 'performDownloadBGG').mockResolvedValue('completed');
  const app = await testApp();
  app.store.dispatch(DailyBGGSyncAction(true));
  await runOpeningChecks(app);
  // The wish for a daily download is not enough; the user must be logged in to BGG as well.
  expect(download).not.toHaveBeenCalled();

  app.store.dispatch(LoggedBGGAction(true));
  // The first run has set this date to now. Without moving it back, the second would stop before
  // it came to the download.
  app.store.dispatch(LastSyncDateAction('2024-03-01 00:00:00'));
  await runOpeningChecks(app);
  expect(download).toHaveBeenCalledOnce();
});

test('an import that was interrupted goes on, and the user hears of it', async () => {
  const download = vi.spyOn(BGGTaskModule, 'performDownloadBGG').mockResolvedValue('completed');
  const app = await testApp();
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
  app.store.dispatch(LoggedBGGAction(true));
  const { bggNotesService } = app.repository;
  // Written with a capital, unlike the user's name above: the import still counts as that user's.
  await bggNotesService.noteImport('Demo', 1);
  await runOpeningChecks(app);
  expect(download).toHaveBeenCalledOnce();
  expect(app.snackBars.current?.text).toContain('interrupted');

  // With no unfinished import left, the checks go on to sending changes, and the number of
  // downloads stays at one.
  await bggNotesService.setImportDone();
  await runOpeningChecks(app);
  expect(download).toHaveBeenCalledOnce();
});

test('an import that goes on and fails says so; the daily one does not', async () => {
  vi.spyOn(BGGTaskModule, 'performUpdateDatabaseDailyFromBGG').mockResolvedValue();
  const fail = async () => {
    throw new JobError('bgg_no_answer', null);
  };
  // Only the work inside the job is replaced. runJob itself is real, so the failure reaches
  // progress as it would in use.
  vi.spyOn(BGGTaskModule, 'performDownloadBGG').mockImplementation(services =>
    runJob(services, collectionTitles(services, 'demo'), fail),
  );
  const app = await testApp();
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
  app.store.dispatch(LoggedBGGAction(true));
  app.store.dispatch(DailyBGGSyncAction(true));
  await runOpeningChecks(app);
  // The checks do not wait for the download, so its failure may come after they have ended.
  await expect.poll(() => app.progress.progress).toMatchObject({ failed: true });
  expect(app.snackBars.current).toBeNull();

  // The daily download is no longer due, as the first run has just set its date. The failure
  // reported below can therefore come only from the import that goes on.
  await app.repository.bggNotesService.noteImport('demo', 1);
  await runOpeningChecks(app);
  // The message that the import goes on is still showing; it is closed so that the failure can
  // follow it.
  app.snackBars.close(app.snackBars.current as SnackBar);
  await expect.poll(() => app.snackBars.current?.text).toContain(app.texts.text('bgg_no_answer'));
});

// Whether there is news depends on the version that runs now. The old version only decides whether
// to ask: null or the same version skips the question.
test.each([
  ['a new user', null, '1.246', false],
  ['the same version', '1.246', '1.246', false],
  ['an update with news', '1.0.0', '1.246', true],
  ['an update without', '1.245', '1.247', false],
])('%s is told what is new: %s to %s, %s', async (_, before, version, isTold) => {
  const platform = { ...memoryPlatform(), appInfo: { version, languages: ['en'] } };
  const app = await testApp(platform);
  // Keeps the daily refresh out of this test.
  app.store.dispatch(LastSyncDateAction(now));
  if (before) app.store.dispatch(VersionAppPreferenceAction(before));
  const open = vi.spyOn(app.navigator, 'push').mockResolvedValue(null);
  await runOpeningChecks(app);
  await runOpeningChecks(app);
  expect(open).toHaveBeenCalledTimes(isTold ? 1 : 0);
  // The new version is stored also when there was nothing to tell, so the question does not come
  // up again.
  expect(app.store.getState().preferences.versionApp).toBe(version);
});

test('a play that was begun comes back at home, or else with the next "New play"', async () => {
  const app = await testApp();
  const { navigator, repository, store } = app;
  const begin = (dateTime: string) =>
    repository.pendingService.setPending(
      'begunPlay',
      JSON.stringify({ format: 1, form: { dateTime, isResumed: true } }),
    );
  // Gives what each page of the stack is about, or false for one without it. The first entry is
  // the main screen, hence the slices below.
  const opened = () =>
    navigator.stack.map(
      ({ content }) => typeof content === 'object' && 'about' in content && content.about,
    );

  await begin('2024-03-10 10:00:00');
  await runOpeningChecks(app);
  expect(opened().slice(1)).toMatchObject([{ dateTime: '2024-03-10 10:00:00' }]);
  navigator.pop();

  // Away from the dashboard the play is put aside and not opened.
  await begin('2024-03-10 11:00:00');
  store.dispatch(TabAction('GAMES'));
  await runOpeningChecks(app);
  // Another play is begun from the page of its game, and the application is closed over that, too.
  await begin('2024-03-10 11:30:00');
  await runOpeningChecks(app);
  expect(opened()).toHaveLength(1);

  // Plays put aside come back one at a time, the oldest first. The third call finds none left and
  // opens an empty form with the current time.
  for (let i = 0; i < 3; i++) await openNewPlay(app);
  expect(opened().slice(1)).toMatchObject([
    { dateTime: '2024-03-10 11:00:00' },
    { dateTime: '2024-03-10 11:30:00' },
    { game: null, dateTime: now },
  ]);
});

test('a play that was begun comes back with the people and the place as they are by now', async () => {
  const app = await testApp();
  const { backupService, locationsService, pendingService, playersService } = app.repository;
  await backupService.restoreBackup(
    testBackup({
      players: [
        { name: 'Ana' },
        { name: 'Bo' },
        { name: 'Bob' },
        { name: 'Carl' },
        { name: '', isAnonymous: 1 },
      ],
      locations: [{ name: 'Home' }],
    }),
  );
  // The anonymous player comes first here, although the backup names it last.
  const [guest, ana, bo, bob, carl] = (await playersService.getAllPlayers()).map(
    PlayerState.fromRepository,
  );
  if (!ana || !bo || !bob || !carl || !guest) throw new Error('Somebody is missing');
  // The guest takes part twice. Both places must survive, so players may not be reduced to one
  // entry each.
  const players = [ana, { ...bob, winner: true }, carl, guest, guest];
  const [home] = await locationsService.getLocations();
  const form = { players, teams: [{ team: 1, players }], location: home };
  // The form is stored before the changes below and so holds the old names and people.
  await pendingService.setPending('waitingPlay', JSON.stringify({ format: 1, form }));

  await mergePlayers(app, bo, bob);
  await savePlayer(app, { ...ana, name: 'Anastasia' });
  await playersService.deletePlayerById(carl.id);
  await openNewPlay(app);
  // Five entries become four: Ana has her new name, Bob has become Bo, Carl is gone, and both
  // guests remain.
  const people = ['Anastasia', 'Bo', '', ''].map(name => ({ name }));
  expect(app.navigator.stack.at(-1)?.content).toMatchObject({
    about: { players: people, teams: [{ players: people }], location: { name: 'Home' } },
  });
});

// The date is written only while it is null, so later starts leave it alone.
test('remembers the first start for good', async () => {
  const app = await testApp();
  app.store.dispatch(InstalledDateAction('2020-01-01 00:00:00'));
  await runOpeningChecks(app);
  expect(app.store.getState().preferences.installedDate).toBe('2020-01-01 00:00:00');
});

test.each([
  ['the log of a backup is not there', 'restoreLog', 'restore_not_done'],
  ['photos of a restored backup are missing', 'restorePictures', 'restore_interrupted'],
] as const)('says once that %s', async (_, task, title) => {
  const app = await testApp();
  // The answer true stands for a user who agrees to open the backups.
  const ask = vi.spyOn(app.navigator, 'push').mockResolvedValue(true);
  await app.repository.pendingService.addPending(task);
  await runOpeningChecks(app);
  // The notes are deleted before this page is opened, so once it has been asked for, the next run
  // has nothing to report.
  await expect.poll(() => ask.mock.calls.at(-1)).toEqual(['/preferences-backup']);
  expect(ask.mock.calls[0]).toMatchObject([{}, { title: app.texts.text(title) }]);
  ask.mockClear();
  await runOpeningChecks(app);
  expect(ask).not.toHaveBeenCalled();
});

test('does not take a backup that is just being restored for one that was not', async () => {
  const app = await testApp();
  const ask = vi.spyOn(app.navigator, 'push').mockResolvedValue(true);
  await app.repository.pendingService.addPending('restoreLog');
  // A running job ends the check before it reads or deletes the note, which therefore stays for a
  // later start.
  app.progress.changeWorkingInBackground(true);
  await runOpeningChecks(app);
  expect(ask).not.toHaveBeenCalled();
});

// The applications of all tests above are still open. They follow the clock, too, so this one comes last.
test('an application that stays open does it once each day, when it is seen and no job runs', async () => {
  const refresh = vi.spyOn(BGGTaskModule, 'performUpdateDatabaseDailyFromBGG').mockResolvedValue();
  const download = vi.spyOn(BGGTaskModule, 'performDownloadBGG').mockResolvedValue('completed');
  const app = await testApp();
  const { platform, progress, store } = app;
  store.dispatch(LoggedBGGAction(true));
  store.dispatch(DailyBGGSyncAction(true));
  await runOpeningChecks(app);
  // Counts only the calls made for this application, as those of earlier tests may answer the same
  // notices.
  const times = () =>
    [refresh, download].map(({ mock }) => mock.calls.filter(([of]) => of === app).length);
  const offers = vi.spyOn(platform.serverContent, 'load');

  // One second more than a day after the first refresh, so the next one is due, and the date has
  // changed as well.
  vi.setSystemTime(new Date('2024-03-11 12:00:01'));
  platform.page.hide();
  // The page is hidden, so the refresh waits. The offers are loaded all the same, because they
  // depend only on the new date.
  tableChanges.lookAgain();
  platform.page.bringBack('user');
  progress.changeWorkingInBackground(true);
  tableChanges.lookAgain();
  expect(times()).toEqual([1, 1]);
  progress.changeWorkingInBackground(false);
  // Two notices in a row start one refresh: its date is stored before anything is awaited, so the
  // second finds nothing due.
  for (let i = 0; i < 2; i++) tableChanges.lookAgain();
  await expect.poll(times).toEqual([2, 2]);
  tableChanges.lookAgain();
  expect(times()).toEqual([2, 2]);
  // Three more notices followed on the same day without loading the offers again.
  expect(offers).toHaveBeenCalledOnce();
});
