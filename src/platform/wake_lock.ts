/** Keeps the screen on while a score board or a countdown lies on the table. */
export type WakeLock = Readonly<{
  /** The screen stays on until the returned function is called, and until every caller's is. */
  keepOn(): () => void;
}>;

export class BrowserWakeLock implements WakeLock {
  #users = 0;
  #lock: WakeLockSentinel | null = null;
  #lastChange: Promise<void> | null = null;

  keepOn(): () => void {
    this.#users += 1;
    this.#change();
    return () => {
      this.#users -= 1;
      this.#change();
    };
  }

  /** One change at a time: a lock that was asked for twice would be released only once. */
  #change(): void {
    // The browser takes the lock away whenever the page is hidden.
    if (!this.#lastChange) document.addEventListener('visibilitychange', () => this.#change());
    this.#lastChange = (this.#lastChange ?? Promise.resolve()).then(() => this.#update());
  }

  async #update(): Promise<void> {
    const held = this.#lock?.released === false;
    try {
      if (this.#users === 0) await this.#lock?.release();
      else if (!held && !document.hidden) this.#lock = await navigator.wakeLock.request('screen');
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
