import { LogsModule } from '#/platform/logs_module';

/** Decides how a tab that runs the application answers another tab that wants to run it. */
export type TabOwner = Readonly<{
  /** Saves what is open and closes the database. The other tab begins once this is done. */
  save(): Promise<void>;
  /** The application now runs elsewhere: from here on, nothing may be written. */
  lost(): void;
}>;

/** Two tabs would write into the same database and undo each other's changes: only one may. */
export type SingleTab = Readonly<{
  /** Takes the application for this tab; false if another one has it. */
  take(owner: TabOwner): Promise<boolean>;
  /** Takes it from the other tab. */
  takeOver(owner: TabOwner): Promise<void>;
}>;

const NAME = 'application';
/** In milliseconds. A page that is being replaced has the application until it is gone, which took up to 230. */
const TIME_TO_GO = 500;
/** A tab that the browser has frozen never answers. */
const PATIENCE = 2000;
/** Saving takes far less, but a tab that hangs must not lock the user out. */
const LONGEST_SAVE = 10_000;

type Message = Readonly<{ kind: 'hand-over' | 'saving'; sentAt: number }>;

export class BrowserSingleTab implements SingleTab {
  #opened: BroadcastChannel | null = null;

  /** Opened late: old browsers lack it, and the page has to be able to tell their users so. */
  get #channel(): BroadcastChannel {
    this.#opened ??= new BroadcastChannel(NAME);
    return this.#opened;
  }

  async take(owner: TabOwner): Promise<boolean> {
    if (await this.#request({ ifAvailable: true }, owner)) return true;
    // Asks a second time instead of waiting in line with a time limit: on a busy device, the limit could run out
    // before the answer comes, even if no other tab is open.
    await new Promise(resolve => setTimeout(resolve, TIME_TO_GO));
    return this.#request({ ifAvailable: true }, owner);
  }

  async takeOver(owner: TabOwner): Promise<void> {
    const patience = new AbortController();
    let timer = setTimeout(() => patience.abort(), PATIENCE);
    this.#listen('saving', () => {
      clearTimeout(timer);
      timer = setTimeout(() => patience.abort(), LONGEST_SAVE);
    });
    this.#tell('hand-over');
    try {
      await this.#request({ signal: patience.signal }, owner);
    } catch {
      await this.#request({ steal: true }, owner);
    } finally {
      clearTimeout(timer);
    }
  }

  /** Answers as soon as it is known whether this tab has the lock, and then keeps it. */
  #request(options: LockOptions, owner: TabOwner): Promise<boolean> {
    return new Promise((resolve, reject) => {
      let owned = false;
      const lose = () => {
        if (owned) owner.lost();
        owned = false;
      };
      const keep = async (lock: Lock | null) => {
        owned = lock !== null;
        resolve(owned);
        if (owned) await this.#saveWhenAsked(owner);
        lose();
      };
      navigator.locks.request(NAME, options, keep).catch(error => {
        // Either this tab stopped waiting, or another one did and took the lock by force.
        reject(error);
        lose();
      });
    });
  }

  #saveWhenAsked(owner: TabOwner): Promise<void> {
    return new Promise(resolve => {
      this.#listen('hand-over', async ({ sentAt }) => {
        // A tab that was frozen reads this late. The other one has long begun, and saving now would
        // overwrite its work.
        if (Date.now() - sentAt < PATIENCE) {
          this.#tell('saving');
          await owner.save().catch(LogsModule.logErrorToDataBase);
        }
        resolve();
      });
    });
  }

  #tell(kind: Message['kind']): void {
    this.#channel.postMessage({ kind, sentAt: Date.now() } satisfies Message);
  }

  /** A tab either has the application or waits for it, so one listener at a time is enough. */
  #listen(kind: Message['kind'], listener: (message: Message) => void): void {
    this.#channel.onmessage = ({ data }: MessageEvent<Message>) => {
      if (data.kind === kind) listener(data);
    };
  }
}

export const memorySingleTab: SingleTab = { take: async () => true, takeOver: async () => {} };
