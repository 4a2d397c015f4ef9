/**
 * Runs the same follow-up after each of several changes, one at a time and in the order in which
 * the changes were handed over. The changes themselves have already started and may overlap.
 */
export class FutureSingle<T> {
  readonly #followUp: () => Promise<T | null>;
  #last: Promise<void> = Promise.resolve();

  constructor(followUp: () => Promise<T | null>) {
    this.#followUp = followUp;
  }

  /**
   * Settles when the follow-up of this change has run and its result, if any, was delivered. A
   * failure reaches this caller only; the next change proceeds.
   */
  execute(work: Promise<unknown>, callback?: (result: T) => void): Promise<void> {
    const ignore = () => {};
    // The work may fail while it still waits for its turn.
    work.catch(ignore);
    const task = this.#last.then(async () => {
      await work;
      const result = await this.#followUp();
      if (result !== null) callback?.(result);
    });
    this.#last = task.catch(ignore);
    return task;
  }
}
