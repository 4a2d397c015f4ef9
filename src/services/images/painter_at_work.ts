import { type Remote, wrap } from 'comlink';
import type { Painter } from '#/services/images/painter.worker';

type AtWork = Readonly<{ painter: Remote<Painter>; broken: Promise<never> }>;

/** Draws in a worker, so that the page stays quick meanwhile. */
export class PainterAtWork {
  #atWork: AtWork | null = null;

  /** Starts the worker when there is something to draw, and again after it broke. */
  async paint<T>(work: (painter: Remote<Painter>) => Promise<T>): Promise<T> {
    if (!this.#atWork) {
      this.#atWork = startPainter();
      this.#atWork.broken.catch(() => {
        this.#atWork = null;
      });
    }
    const { painter, broken } = this.#atWork;
    return Promise.race([work(painter), broken]);
  }
}

function startPainter(): AtWork {
  const worker = new Worker(new URL('./painter.worker.ts', import.meta.url), {
    type: 'module',
  });
  const broken = new Promise<never>((_, reject) => {
    worker.onerror = event => {
      worker.terminate();
      reject(new Error(event.message ?? 'What draws pictures did not load'));
    };
  });
  return { painter: wrap<Painter>(worker), broken };
}
