/*
 * Checks where the user learns how a job ended: in its dialog while one is open, otherwise in a
 * snack bar. Each test holds the end of a job in its own hands, through a function taken out of
 * the promise that the job waits for.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { JobError, runJob } from '#/modules/jobs/job';
import { DownloadingBGGDialog, followJob } from './downloading_bgg_dialog';
import { watchJob } from './watch_job';

const titles = { title: 'At work', completed: 'ok', failed: 'notif_upload_error_title' } as const;

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

test.each([
  ['is closed', true],
  ['is open', false],
  ['was opened again', false],
])('a job that fails while its dialog %s says so in a message: %s', async (state, isTold) => {
  const app = await testApp();
  const { navigator, snackBars, texts } = app;
  // Replaced at once, since a promise runs its executor while it is being created.
  let fail = () => {};
  const work = new Promise<undefined>((_, reject) => {
    fail = () => reject(new JobError('bgg_no_answer', null));
  });
  const result = followJob(app, () => runJob(app, titles, () => work));
  expect(navigator.stack).toHaveLength(2);
  if (state !== 'is open') navigator.pop();
  // Not awaited, because it ends only when this second dialog is closed.
  if (state === 'was opened again') void watchJob(app, DownloadingBGGDialog);
  fail();

  expect(await result).toBe('failed');
  const told = `${texts.text('notif_upload_error_title')}: ${texts.text('bgg_no_answer')}`;
  expect(snackBars.current?.text).toBe(isTold ? told : undefined);
  // `watch_job` counts open dialogs in a variable that outlives the test. One left open would
  // silence the message that the next case expects.
  navigator.pop();
});

test('a job that another one keeps from starting says so, without showing how that one ends', async () => {
  const app = await testApp();
  const { navigator, snackBars, texts } = app;
  let end = () => {};
  const other = runJob(app, titles, () => new Promise(resolve => (end = () => resolve(undefined))));
  expect(await followJob(app, () => runJob(app, titles, async () => undefined))).toBe('busy');
  // No dialog was left open for the job that could not start.
  expect(navigator.stack).toHaveLength(1);
  expect(snackBars.current?.text).toBe(texts.text('job_busy'));
  end();
  await other;
});
