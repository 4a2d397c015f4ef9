/** How far a long job is. The dialog that follows it may open and close at any time. */
type JobProgress = Readonly<{
  title: string;
  /** The item at work, usually the name of a game. */
  subtitle: string;
  /** The items of the current step; null where they are not counted. */
  itemsForDownloading: number | null;
  itemsDownloaded: number | null;
  /** Ends the job, which waits for BGG; null while it is at work. */
  cancel: (() => void) | null;
  workingInBackground: boolean;
  /** The job would overwrite changes that the user makes meanwhile. */
  mustWait: boolean;
  /** The title and the subtitle say what went wrong. */
  failed: boolean;
}>;

/** The one job that may run at a time, for everybody who shows or starts one. */
export class BGGDownloadingProvider {
  #progress: JobProgress = {
    title: '',
    subtitle: '',
    itemsForDownloading: null,
    itemsDownloaded: null,
    cancel: null,
    workingInBackground: false,
    mustWait: false,
    failed: false,
  };
  readonly #listeners = new Set<() => void>();

  get progress(): JobProgress {
    return this.#progress;
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  /** Fields that are not given are cleared. */
  changeMessages(
    title: string,
    {
      subtitle = '',
      itemsForDownloading = null,
      itemsDownloaded = null,
      cancel = null,
      failed = false,
    }: Partial<JobProgress> = {},
  ): void {
    this.#change({ title, subtitle, itemsForDownloading, itemsDownloaded, cancel, failed });
  }

  changeWorkingInBackground(workingInBackground: boolean): void {
    this.#change({ workingInBackground });
  }

  changeMustWait(mustWait: boolean): void {
    this.#change({ mustWait });
  }

  #change(changes: Partial<JobProgress>): void {
    this.#progress = { ...this.#progress, ...changes };
    for (const listener of this.#listeners) {
      try {
        listener();
      } catch (error) {
        // The job goes on, even if a view cannot show its progress.
        console.error(error);
      }
    }
  }
}
