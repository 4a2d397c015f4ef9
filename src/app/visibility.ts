import type { AppStore } from '#/store/page_store';

/** Whether a page is visible. Covered pages are neither drawn nor read again. */
export class Visibility {
  #isCovered = false;
  readonly #listeners = new Set<() => void>();
  readonly #around: Visibility | null;

  /** A part of a page is covered with the page `around` it, too. */
  constructor(around: Visibility | null = null) {
    this.#around = around;
  }

  get isCovered(): boolean {
    return this.#isCovered || (this.#around?.isCovered ?? false);
  }

  /** Another part of the page shows instead. The whole page may be covered as well, or not. */
  get isPutAside(): boolean {
    return this.#around !== null && this.#isCovered;
  }

  set isCovered(isCovered: boolean) {
    if (isCovered === this.#isCovered) return;
    this.#isCovered = isCovered;
    for (const listener of [...this.#listeners]) listener();
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    const stop = this.#around?.subscribe(listener);
    return () => {
      this.#listeners.delete(listener);
      stop?.();
    };
  };

  /** A store that holds back its notifications while the page is covered, and sends one afterwards. */
  watch(store: AppStore): AppStore {
    const subscribe = (listener: () => void) => {
      let hasNews = false;
      const tell = () => {
        hasNews = this.isCovered;
        if (!hasNews) listener();
      };
      const stops = [store.subscribe(tell), this.subscribe(() => hasNews && tell())];
      return () => {
        for (const stop of stops) stop();
      };
    };
    return { getState: store.getState, dispatch: store.dispatch, subscribe };
  }
}
