/** Keeps the screen on while a score board or a countdown lies on the table. */
export type WakeLock = Readonly<{
  /** The screen stays on until the returned function is called, and until every caller's is. */
  keepOn(): () => void;
}>;

export class BrowserWakeLock implements WakeLock {
  readonly #users = new Set<symbol>();
  #lock: WakeLockSentinel | null = null;
  #listens = false;

  keepOn(): () => void {
    const user = Symbol();
    this.#users.add(user);
    this.#listen();
    void this.#update();
    return () => {
      this.#users.delete(user);
      void this.#update();
    };
  }

  /** The browser takes the lock away whenever the page is hidden. */
  #listen(): void {
    if (this.#listens) return;
    this.#listens = true;
    document.addEventListener('visibilitychange', () => void this.#update());
  }

  async #update(): Promise<void> {
    try {
      if (this.#users.size === 0) {
        await this.#lock?.release();
      } else if (document.visibilityState === 'visible' && (this.#lock?.released ?? true)) {
        this.#lock = await navigator.wakeLock.request('screen');
        // Whoever wanted it may have left in the meantime.
        if (this.#users.size === 0) await this.#lock.release();
      }
    } catch {
      // Not every browser has it, and a phone low on battery refuses: the screen then goes dark.
    }
  }
}

export class MemoryWakeLock implements WakeLock {
  users = 0;

  keepOn(): () => void {
    this.users += 1;
    return () => {
      this.users -= 1;
    };
  }
}
