type Stop = () => void;

/** Events of the page in which the application runs. */
export type Page = Readonly<{
  /** Phones soon stop a page that is not. */
  isVisible(): boolean;
  /**
   * Calls back when the page is hidden. A phone may end it at any time after that, so the listener has to
   * save at once.
   */
  onHidden(listener: () => void): Stop;
  /** Calls back when the page is left for good: reloaded, closed or replaced. */
  onClosed(listener: () => void): Stop;
  /** Calls back when the page can be seen again, or the connection is back. */
  onReturn(listener: (of: 'user' | 'connection') => void): Stop;
  /** Calls back with every error that nobody handled. */
  onUncaughtError(listener: (error: unknown) => void): Stop;
  /** Lets the browser ask before the page is closed, as long as a job or an input would be lost. */
  askBeforeClosing(): Stop;
}>;

export const browserPage: Page = {
  isVisible: () => document.visibilityState === 'visible',

  onHidden(listener) {
    const changed = () => {
      if (document.visibilityState === 'hidden') listener();
    };
    const stop = new AbortController();
    document.addEventListener('visibilitychange', changed, { signal: stop.signal });
    window.addEventListener('pagehide', listener, { signal: stop.signal });
    return () => stop.abort();
  },

  onClosed(listener) {
    window.addEventListener('pagehide', listener);
    return () => window.removeEventListener('pagehide', listener);
  },

  onReturn(listener) {
    const changed = () => {
      if (document.visibilityState === 'visible') listener('user');
    };
    const stop = new AbortController();
    document.addEventListener('visibilitychange', changed, { signal: stop.signal });
    window.addEventListener('online', () => listener('connection'), { signal: stop.signal });
    return () => stop.abort();
  },

  onUncaughtError(listener) {
    const stop = new AbortController();
    const { signal } = stop;
    window.addEventListener('error', event => listener(event.error ?? event.message), { signal });
    window.addEventListener('unhandledrejection', event => listener(event.reason), { signal });
    return () => stop.abort();
  },

  askBeforeClosing() {
    const ask = (event: BeforeUnloadEvent) => event.preventDefault();
    window.addEventListener('beforeunload', ask);
    return () => window.removeEventListener('beforeunload', ask);
  },
};

export class MemoryPage implements Page {
  readonly #hidden = new Set<() => void>();
  readonly #closed = new Set<() => void>();
  readonly #returned = new Set<(of: 'user' | 'connection') => void>();
  readonly #errors = new Set<(error: unknown) => void>();
  /** The number of jobs and inputs that closing the page would end. */
  asking = 0;
  #isVisible = true;

  isVisible(): boolean {
    return this.#isVisible;
  }

  onHidden(listener: () => void): Stop {
    this.#hidden.add(listener);
    return () => this.#hidden.delete(listener);
  }

  onClosed(listener: () => void): Stop {
    this.#closed.add(listener);
    return () => this.#closed.delete(listener);
  }

  onReturn(listener: (of: 'user' | 'connection') => void): Stop {
    this.#returned.add(listener);
    return () => this.#returned.delete(listener);
  }

  onUncaughtError(listener: (error: unknown) => void): Stop {
    this.#errors.add(listener);
    return () => this.#errors.delete(listener);
  }

  askBeforeClosing(): Stop {
    this.asking += 1;
    return () => {
      this.asking -= 1;
    };
  }

  hide(): void {
    this.#isVisible = false;
    for (const listener of this.#hidden) listener();
  }

  close(): void {
    this.hide();
    for (const listener of this.#closed) listener();
  }

  bringBack(of: 'user' | 'connection'): void {
    if (of === 'user') this.#isVisible = true;
    for (const listener of this.#returned) listener(of);
  }

  raise(error: unknown): void {
    for (const listener of this.#errors) listener(error);
  }
}
