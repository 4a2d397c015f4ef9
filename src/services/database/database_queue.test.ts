/*
 * Checks when `DatabaseQueue` starts its pause timer and which callers may overlap, with an empty
 * object as engine because the work never asks it.
 */
import { expect, test, vi } from 'vitest';
import { DatabaseQueue, type Engine } from './database_queue';

test('a first statement that takes long is no standstill', async () => {
  vi.useFakeTimers();
  const queue = new DatabaseQueue(Promise.resolve({} as Engine));
  const slow = queue.next(() => new Promise(done => setTimeout(done, 30_000, 'stored')));
  // `slow` has already entered, so `standstill` starts no timer, and 30,000 ms pass its 5000 ms
  // limit unnoticed.
  const first = Promise.race([slow, queue.standstill()]);
  await Promise.all([vi.advanceTimersByTimeAsync(30_000), expect(first).resolves.toBe('stored')]);
  vi.useRealTimers();
});

test('reads go side by side, but never past a change', async () => {
  const queue = new DatabaseQueue(Promise.resolve({} as Engine));
  const events: string[] = [];
  const work = (name: string) => async () => {
    events.push(`${name} begins`);
    await new Promise(done => setTimeout(done));
    events.push(`${name} ends`);
  };
  await Promise.all([
    queue.read(work('a')),
    queue.read(work('b')),
    queue.next(work('change')),
    queue.read(work('c')),
  ]);
  // Both first readers await the same earlier change; `c` awaits the new one.
  expect(events).toEqual([
    'a begins',
    'b begins',
    'a ends',
    'b ends',
    'change begins',
    'change ends',
    'c begins',
    'c ends',
  ]);
});
