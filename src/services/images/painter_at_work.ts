import { type Remote, wrap } from 'comlink';
import type { Painter } from '#/services/images/painter.worker';

/** Draws in a worker, so that the page stays quick meanwhile. */
export class PainterAtWork {
  #painter: Remote<Painter> | null = null;
  /** Rejects the promises of the drawings under way. */
  readonly #waiting = new Set<(error: Error) => void>();

  /** Starts the worker when there is something to draw, and again after it broke. */
  async paint<T>(work: (painter: Remote<Painter>) => Promise<T>): Promise<T> {
    this.#painter ??= startPainter(error => {
      this.#painter = null;
      for (const fail of this.#waiting) fail(error);
    });
    let fail = (_: Error) => {};
    // One for each picture: a promise that lives on keeps the result of every race it was in.
    const broken = new Promise<never>((_, reject) => {
      fail = reject;
    });
    this.#waiting.add(fail);
    try {
      return await Promise.race([work(this.#painter), broken]);
    } finally {
      this.#waiting.delete(fail);
    }
  }
}

function startPainter(onBroken: (error: Error) => void): Remote<Painter> {
  const worker = new Worker(new URL('./painter.worker.ts', import.meta.url), {
    type: 'module',
  });
  worker.onerror = event => {
    worker.terminate();
    onBroken(new Error(event.message ?? 'What draws pictures did not load'));
  };
  return wrap<Painter>(worker);
}
