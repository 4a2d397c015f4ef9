import { expect, test, vi } from 'vitest';
import { DatabaseQueue, type Engine } from './database_queue';

test('a first statement that takes long is no standstill', async () => {
  vi.useFakeTimers();
  const queue = new DatabaseQueue(Promise.resolve({} as Engine));
  const slow = queue.next(() => new Promise(done => setTimeout(done, 30_000, 'stored')));
  const first = Promise.race([slow, queue.standstill()]);
  await Promise.all([vi.advanceTimersByTimeAsync(30_000), expect(first).resolves.toBe('stored')]);
  vi.useRealTimers();
});
