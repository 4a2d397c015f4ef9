import type { IconName } from '#/res/res_icons';

/** A short message at the bottom of the screen. */
export type SnackBar = Readonly<{
  text: string;
  /** The background. */
  color: string;
  icon?: IconName | undefined;
  action?: Readonly<{ label: string; run: () => void }>;
  /** How long it shows. */
  milliseconds?: number;
  /** Other messages are shown first, and this one afterwards. */
  yields?: boolean;
  /** The id of the page that the message belongs to. It is not shown on other pages. */
  page?: number;
}>;

/** The messages that wait to be shown, one after the other. */
export class SnackBars {
  #waiting: readonly SnackBar[] = [];
  #shown = 0;
  readonly #listeners = new Set<() => void>();

  get current(): SnackBar | null {
    return this.#waiting[0] ?? null;
  }

  /** The number of messages shown so far. It tells two messages with the same text apart. */
  get shown(): number {
    return this.#shown;
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  /** A message that is already shown or queued is not added twice; the shown one appears anew. */
  show(message: SnackBar): void {
    const waiting = this.#waiting.filter(each => !isSame(each, message));
    const yielding = waiting.filter(({ yields }) => yields && !message.yields);
    const others = waiting.filter(each => !yielding.includes(each));
    const isShown = this.current !== null && isSame(this.current, message);
    this.#change(isShown ? [message, ...waiting] : [...others, message, ...yielding]);
  }

  close(message: SnackBar): void {
    if (message === this.current) this.#change(this.#waiting.slice(1));
  }

  #change(waiting: readonly SnackBar[]): void {
    if (waiting[0] !== this.current) this.#shown += 1;
    this.#waiting = waiting;
    for (const listener of this.#listeners) listener();
  }
}

/** Two messages with the same text may have different actions. */
const isSame = (a: SnackBar, b: SnackBar): boolean =>
  a.text === b.text && a.color === b.color && !a.action && !b.action;
