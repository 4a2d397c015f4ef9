import type { StackHistory } from '#/navigation/stack_history';

/** One open page or dialog. `content` says what to draw; the navigator does not look into it. */
export type Entry<C> = Readonly<{ id: number; content: C }>;

type OpenEntry<C> = Entry<C> & { close: (result: unknown) => void };

/**
 * The stack of open pages and dialogs, in step with the browser's history. Its first entry stays;
 * whatever is opened above it gives its result, or null when the user goes back.
 */
export class Navigator<C> {
  readonly #history: StackHistory;
  readonly #listeners = new Set<() => void>();
  readonly #guards = new Map<number, () => Promise<boolean>>();
  #stack: readonly OpenEntry<C>[];
  #lastId = 0;
  /** The present depth of the history, or the future one while it goes back. */
  #depth: number;
  #goingBack = false;

  constructor(history: StackHistory, root: C) {
    this.#history = history;
    this.#stack = [this.#entry(root, () => {})];
    this.#depth = history.depth();
    history.onChange(depth => this.#historyChanged(depth));
    // After a reload the history is as deep as before, but everything above the root is gone.
    this.#follow();
  }

  get stack(): readonly Entry<C>[] {
    return this.#stack;
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  add(content: C): Promise<unknown> {
    return new Promise(resolve => {
      const entry = this.#entry(content, resolve);
      this.#change([...this.#stack, entry]);
    });
  }

  /** Opens an entry in place of the topmost one, which ends without a result. */
  addInPlace(content: C): Promise<unknown> {
    return new Promise(resolve => {
      const entry = this.#entry(content, resolve);
      this.#change([...this.#stack.slice(0, -1), entry]);
    });
  }

  /** Closes the topmost entry, or the given one and all above it. Closing it again does nothing. */
  pop(result: unknown = null, id = this.#stack.at(-1)?.id): void {
    const index = this.#stack.findIndex(entry => entry.id === id);
    if (index > 0) this.#change(this.#stack.slice(0, index), result);
  }

  /**
   * The user's own way out of an entry, be it a button or the back gesture. Unlike with `pop`, a guard
   * is asked first.
   */
  leave(id: number): void {
    const index = this.#stack.findIndex(entry => entry.id === id);
    if (index > 0) this.#goBackTo(index);
  }

  /** `mayLeave` decides whether the user can leave an entry. Returns a function that removes the guard. */
  guard(id: number, mayLeave: () => Promise<boolean>): () => void {
    this.#guards.set(id, mayLeave);
    return () => this.#guards.delete(id);
  }

  #goBackTo(length: number): void {
    const guarded = this.#stack.findLastIndex(
      ({ id }, index) => index >= length && this.#guards.has(id),
    );
    this.#change(this.#stack.slice(0, Math.max(length, guarded + 1)));
    const id = this.#stack[guarded]?.id;
    if (id === undefined) return;
    void this.#guards
      .get(id)?.()
      .then(mayLeave => mayLeave && this.pop(null, id));
  }

  #entry(content: C, close: OpenEntry<C>['close']): OpenEntry<C> {
    this.#lastId += 1;
    return { id: this.#lastId, content, close };
  }

  #change(stack: readonly OpenEntry<C>[], result: unknown = null): void {
    const closed = this.#stack.filter(entry => !stack.includes(entry));
    this.#stack = stack;
    this.#follow();
    for (const listener of this.#listeners) listener();
    // The lowest closed entry gets the result: it opened the ones above it.
    for (const [index, entry] of closed.entries()) entry.close(index === 0 ? result : null);
  }

  /** Brings the history to the depth of the stack. Going back takes a while; changes wait for it. */
  #follow(): void {
    if (this.#goingBack) return;
    const wanted = this.#stack.length - 1;
    while (this.#depth < wanted) {
      this.#depth += 1;
      this.#history.push(this.#depth);
    }
    if (this.#depth > wanted) {
      this.#goingBack = true;
      this.#history.back(this.#depth - wanted);
    }
  }

  #historyChanged(depth: number): void {
    this.#depth = depth;
    if (this.#goingBack) {
      this.#goingBack = false;
      this.#follow();
    } else if (depth < this.#stack.length - 1) {
      this.#goBackTo(depth + 1);
    } else {
      // The user went forward: that opens nothing again, so the history follows the stack.
      this.#follow();
    }
  }
}
