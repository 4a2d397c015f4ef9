import type { Remote } from 'comlink';
import type { DatabaseEngine } from '#/services/database/database_engine';

/** The engine in its worker, or in a test the engine itself. */
export type Engine = Remote<DatabaseEngine> | DatabaseEngine;

const LONGEST_PAUSE = 5000;

/**
 * Runs the callers of one engine in the order in which they came. Readers need not wait for each other's
 * answers, as the engine answers one question after the other by itself.
 */
export class DatabaseQueue {
  readonly #engine: Promise<Engine>;
  /** Settled when all callers so far are done, or all that write. */
  #last: Promise<unknown> = Promise.resolve();
  #lastChange: Promise<unknown> = Promise.resolve();
  #waiting = 0;
  #closed: string | null = null;
  #startPause = () => {};
  #pause: ReturnType<typeof setTimeout> | undefined;

  constructor(engine: Promise<Engine>) {
    this.#engine = engine;
  }

  read<T>(work: (engine: Engine) => T | Promise<T>): Promise<T> {
    const turn = this.#enter(this.#lastChange, work);
    this.#last = afterBoth(this.#last, turn);
    return turn;
  }

  next<T>(work: (engine: Engine) => T | Promise<T>): Promise<T> {
    const turn = this.#enter(this.#last, work);
    this.#last = afterBoth(this.#last, turn);
    this.#lastChange = this.#last;
    return turn;
  }

  async #enter<T>(before: Promise<unknown>, work: (engine: Engine) => T | Promise<T>): Promise<T> {
    if (this.#closed !== null) throw new Error(this.#closed);
    this.#waiting++;
    clearTimeout(this.#pause);
    try {
      await before;
      return await work(await this.#engine);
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

  /** Callers that wait already still get their turn; later ones fail with `reason`. */
  async end(reason: string): Promise<void> {
    this.#closed = reason;
    clearTimeout(this.#pause);
    await this.#last;
  }
}

/** Without their answers, which would otherwise all stay in memory. */
const afterBoth = (one: Promise<unknown>, other: Promise<unknown>): Promise<void> =>
  Promise.allSettled([one, other]).then(() => {});
