import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PainterAtWork } from '#/services/images/painter_at_work';

/** Never answers: what the tests paint needs no worker. */
class SilentWorker extends EventTarget {
  onerror: (event: { message: string }) => void = () => {};
  postMessage() {}
  terminate() {}
}

let workers: SilentWorker[];

beforeEach(() => {
  workers = [];
  vi.stubGlobal(
    'Worker',
    class extends SilentWorker {
      constructor() {
        super();
        workers.push(this);
      }
    },
  );
});
afterEach(() => vi.unstubAllGlobals());

test('a picture that nobody has any more leaves the memory', async () => {
  setFlagsFromString('--expose-gc');
  const collectGarbage: () => void = runInNewContext('gc');
  const painter = new PainterAtWork();
  const pictures: WeakRef<object>[] = [];
  for (let i = 0; i < 20; i++) {
    await painter.paint(async () => {
      const picture = new Uint8Array(1000);
      pictures.push(new WeakRef(picture));
      return picture;
    });
  }
  await new Promise(resolve => setTimeout(resolve));
  collectGarbage();
  // The engine may still hold the last one.
  expect(pictures.filter(picture => picture.deref()).length).toBeLessThan(3);
});

test('when the worker breaks, all who wait hear of it, and the next picture starts another', async () => {
  const painter = new PainterAtWork();
  const waiting = [1, 2].map(() => painter.paint(() => new Promise(() => {})));
  const answers = Promise.allSettled(waiting);
  workers[0]?.onerror({ message: 'out of memory' });
  expect(await answers).toMatchObject([1, 2].map(() => ({ reason: { message: 'out of memory' } })));
  expect(await painter.paint(async () => 'drawn')).toBe('drawn');
  expect(workers).toHaveLength(2);
});

test('a drawing that takes too long is given up, but not because the phone slept', async () => {
  vi.useFakeTimers();
  const painter = new PainterAtWork();
  const onFailure = vi.fn();
  const drawing = painter.paint(() => new Promise(() => {}), 8).catch(onFailure);
  vi.setSystemTime(Date.now() + 3_600_000);
  await vi.advanceTimersByTimeAsync(7_000);
  expect(onFailure).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1_000);
  await drawing;
  expect(onFailure).toHaveBeenCalledOnce();
  vi.useRealTimers();
  expect(await painter.paint(async () => 'drawn')).toBe('drawn');
});
