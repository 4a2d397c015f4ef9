import { type Remote, wrap } from 'comlink';
import type { Painter } from '#/services/images/painter.worker';

/** Draws in a worker, so that the page stays quick meanwhile. */
export class PainterAtWork {
  #painter: ReturnType<typeof startPainter> | null = null;
  /** Rejects the promises of the drawings under way. */
  readonly #waiting = new Set<(error: Error) => void>();

  /**
   * Starts the worker when there is something to draw, and again after it broke. With `seconds`, a drawing that takes
   * longer is given up, and all others under way with it.
   */
  async paint<T>(work: (painter: Remote<Painter>) => Promise<T>, seconds?: number): Promise<T> {
    this.#painter ??= startPainter(error => {
      this.#painter = null;
      for (const fail of this.#waiting) fail(error);
    });
    const { painter, stop } = this.#painter;
    const clock = seconds && countDown(seconds, () => stop('A picture took too long'));
    let fail = (_: Error) => {};
    // One for each picture: a promise that lives on keeps the result of every race it was in.
    const broken = new Promise<never>((_, reject) => {
      fail = reject;
    });
    this.#waiting.add(fail);
    try {
      return await Promise.race([work(painter), broken]);
    } finally {
      clearInterval(clock);
      this.#waiting.delete(fail);
    }
  }
}

function startPainter(onBroken: (error: Error) => void) {
  const worker = new Worker(new URL('./painter.worker.ts', import.meta.url), {
    type: 'module',
  });
  const stop = (reason: string) => {
    worker.terminate();
    onBroken(new Error(reason));
  };
  worker.onerror = event => stop(event.message ?? 'What draws pictures did not load');
  return { painter: wrap<Painter>(worker), stop };
}

/** A phone may stop the page and the worker for a while. That time does not count. */
function countDown(seconds: number, onEnd: () => void) {
  let left = seconds;
  return setInterval(() => {
    left -= 1;
    if (left === 0) onEnd();
  }, 1000);
}
