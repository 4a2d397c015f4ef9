/*
 * Checks the frame that runJob puts around a job: the refusal of a second job, the guards on page
 * and wake lock, the messages, and the release of both after success or failure. The tests read
 * these from the shared `app`, which is made anew before each test, so no running job is carried
 * over.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { runJob } from '#/modules/jobs/job';
import { storageError } from '#/services/storage_error';

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  app = await testApp();
});

const titles = {
  title: 'At work',
  completed: 'process_completed',
  failed: 'process_error',
} as const;

test('one job runs at a time, and the page asks before it is closed', async () => {
  const { progress, platform } = app;
  let finish = () => {};
  const work = () =>
    new Promise<undefined>(resolve => {
      finish = () => resolve(undefined);
    });
  // Not awaited: runJob takes the lock and both guards and sets the title before its first await,
  // so they can be checked at once.
  const first = runJob(app, titles, work);
  const shown = progress.progress;
  expect(shown).toMatchObject({ title: 'At work', workingInBackground: true });
  expect([platform.page.asking, platform.wakeLock.users]).toEqual([1, 1]);

  const second = vi.fn();
  expect(await runJob(app, { ...titles, title: 'Me too' }, second)).toBe('busy');
  expect(second).not.toHaveBeenCalled();
  // The same object, not an equal one: the refused job returns before it touches the progress.
  expect(progress.progress).toBe(shown);

  finish();
  expect(await first).toBe('completed');
  expect(progress.progress).toMatchObject({
    title: 'Done',
    workingInBackground: false,
    failed: false,
  });
  expect([platform.page.asking, platform.wakeLock.users]).toEqual([0, 0]);
});

test('a failure is told with its reason, and the next job can start', async () => {
  // The screens may fail to show what has changed, too.
  vi.spyOn(app.repository.gamesService, 'getGames').mockRejectedValueOnce(new Error('unreadable'));
  const fail = () => Promise.reject(storageError('StorageFullError', new Error('full')));
  expect(await runJob(app, titles, fail)).toBe('failed');
  expect(app.progress.progress).toMatchObject({
    title: 'That didn’t work',
    subtitle: expect.stringContaining('this device seems to be full'),
    failed: true,
    workingInBackground: false,
  });
  expect(app.platform.page.asking).toBe(0);
  // Would be 'busy' if the failed job had left workingInBackground set.
  expect(await runJob(app, titles, async () => {})).toBe('completed');
});
