/*
 * Checks the order and the isolation of failures that `FutureSingle` promises, by logging what its
 * follow-up does and what each callback receives.
 */
import { expect, test } from 'vitest';
import { FutureSingle } from './future_single';

test('follow-ups run one at a time in the order of handing over, whichever change ends first', async () => {
  const log: string[] = [];
  let count = 0;
  const runner = new FutureSingle(async () => {
    const run = ++count;
    log.push(`start ${run}`);
    await Promise.resolve();
    log.push(`end ${run}`);
    return run;
  });
  // The promise below replaces this placeholder at once, because its executor runs synchronously.
  let finishSlow = () => {};
  const slow = new Promise<void>(resolve => {
    finishSlow = resolve;
  });
  const deliver = (name: string) => (run: number) => log.push(`${name} gets ${run}`);
  const both = [
    runner.execute(slow, deliver('slow')),
    runner.execute(Promise.resolve(), deliver('quick')),
  ];
  // The slow change ends only now, after the quick one, yet its follow-up comes first because it
  // was handed over first.
  finishSlow();
  await Promise.all(both);
  expect(log).toEqual(['start 1', 'end 1', 'slow gets 1', 'start 2', 'end 2', 'quick gets 2']);
});

test('a failure reaches its own caller alone, also when it happened while waiting', async () => {
  const results = ['first', null, 'last'];
  // Each follow-up takes one result. The failed change never gets that far and takes none, so the
  // third call draws the null, which is not delivered, and the fourth draws "last".
  const runner = new FutureSingle(async () => results.shift() ?? null);
  const delivered: string[] = [];
  const deliver = (result: string) => delivered.push(result);
  const slow = new Promise(resolve => setTimeout(resolve, 5));
  const calls = [
    runner.execute(slow, deliver),
    runner.execute(Promise.reject(new Error('disk full')), deliver),
    runner.execute(Promise.resolve(), deliver),
    runner.execute(Promise.resolve(), deliver),
  ];
  const outcomes = await Promise.allSettled(calls);
  expect(outcomes.map(({ status }) => status)).toEqual([
    'fulfilled',
    'rejected',
    'fulfilled',
    'fulfilled',
  ]);
  expect(delivered).toEqual(['first', 'last']);
});
