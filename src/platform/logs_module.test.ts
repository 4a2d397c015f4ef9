/*
 * Tests which logged errors reach the reporter and which stay in the console.
 */
import { expect, test } from 'vitest';
import { BggError } from '#/bggapi/bgg_failure';
import { HttpStatusError } from '#/bggapi/bgg_http';
import { JobError } from '#/modules/jobs/job';
import { HttpError } from '#/platform/http_client';
import { LogsModule } from '#/platform/logs_module';

const unreachable = new HttpError('unreachable', 'GET xmlapi2/thing');

// The last value is true for an error that is not an `ExpectedError`, or for an expected one whose
// cause is such an error, as with the `TypeError` inside a `JobError`.
test.each([
  ['BGG out of reach', unreachable, false],
  ['BGG too busy', new HttpStatusError('GET xmlapi2/thing', 503), false],
  ['an answer that got lost', new BggError({ kind: 'LOST' }, unreachable), false],
  ['a job that BGG ended', new JobError('bgg_no_answer', { kind: 'NO_ANSWER' }), false],
  ['a job that a fault ended', new JobError('backup_not_restored', new TypeError('oh')), true],
  ['any other error', new TypeError('oh'), true],
])('%s is reported as a crash: %3$s', (_, error, isReported) => {
  const reported: unknown[] = [];
  // The reporter is shared by the whole module, so each case replaces the one before.
  LogsModule.reportTo(each => reported.push(each));
  LogsModule.logErrorToDataBase(error);
  expect(reported).toEqual(isReported ? [error] : []);
});
