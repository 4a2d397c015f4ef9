import type { Remote } from 'comlink';
import type { DatabaseEngine } from '#/services/database/database_engine';

/** The engine in its worker, or in a test the engine itself. */
export type Engine = Remote<DatabaseEngine> | DatabaseEngine;

const LONGEST_PAUSE = 5000;

/** Lets the callers of one engine in, one at a time and in the order in which they came. */
export class DatabaseQueue {
  readonly #engine: Promise<Engine>;
  #last: Promise<unknown> = Promise.resolve();
  #waiting = 0;
  #closed: string | null = null;
  #startPause = () => {};
  #pause: ReturnType<typeof setTimeout> | undefined;

  constructor(engine: Promise<Engine>) {
    this.#engine = engine;
  }

  async next<T>(work: (engine: Engine) => T | Promise<T>): Promise<T> {
    if (this.#closed !== null) throw new Error(this.#closed);
    this.#waiting++;
    clearTimeout(this.#pause);
    const turn = this.#last.then(async () => work(await this.#engine));
    this.#last = turn.catch(() => {});
    try {
      return await turn;
    } finally {
      this.#waiting--;
      if (this.#waiting === 0 && this.#closed === null) this.#startPause();
    }
  }

  /**
   * Raises an error when nobody has come for a while. That is how a transaction gets stuck whose
   * work asks the outer handle: the answer would come after the transaction.
   */
  standstill(): Promise<never> {
    return new Promise((_, reject) => {
      const stuck = new Error(
        'A transaction stood still: inside it, ask only the handle that it gives, and wait for nothing else',
      );
      this.#startPause = () => {
        this.#pause = setTimeout(() => reject(stuck), LONGEST_PAUSE);
      };
      // The first statement may be under way already, and take its time.
      if (this.#waiting === 0) this.#startPause();
    });
  }

  /** Whoever came already still has a turn; later ones get `reason` as their error. */
  async end(reason: string): Promise<void> {
    this.#closed = reason;
    clearTimeout(this.#pause);
    await this.#last;
  }
}
