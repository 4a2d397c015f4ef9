import { bggErrorText } from '#/bggapi/bgg_error_text';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { ItemRef } from '#/models/item_ref';
import { EitherRef, type ErrorRef } from '#/models/responses/either_ref';
import { reportAtEnd } from '#/modules/jobs/report_at_end';
import type { Services } from '#/modules/services';
import { ExpectedError, LogsModule } from '#/platform/logs_module';
import { storageErrorText } from '#/services/storage_error';
import { type Remote, readRemoteCollection } from '#/sync/read_remote';

/**
 * "busy": another job is running, so this one did nothing. "declined": the user thought better of it.
 */
export type JobResult = 'completed' | 'failed' | 'busy' | 'declined';

/** Ends a job. The text tells the user why. */
export class JobError extends ExpectedError {
  override readonly name = 'JobError';
  readonly text: TextKey;
  /** Values of the text, by placeholder. */
  readonly values: Readonly<Record<string, string | number>>;

  constructor(text: TextKey, cause: unknown, values: JobError['values'] = {}) {
    super(`${text}: ${cause instanceof Error ? cause.message : JSON.stringify(cause)}`, { cause });
    this.text = text;
    this.values = values;
  }
}

/** The user did not want to wait. */
class JobCancelled extends Error {
  override readonly name = 'JobCancelled';
}

type Titles = Readonly<{
  /** The title of the job. */
  title: string;
  completed: TextKey;
  failed: TextKey;
}>;

/** For jobs that bring the log in line with the collection of this user on BGG. */
export const collectionTitles = ({ texts }: Services, username: string | null): Titles => ({
  title: texts.replaceText('notif_download_collection_title', '%user%', username ?? ''),
  completed: 'notif_download_completed_title',
  failed: 'notif_download_collection_error_title',
});

/**
 * The frame of every long job. One runs at a time, and everybody can follow it in
 * `services.progress`. It raises no error: what went wrong is shown there, and so is what `work` has to
 * say at its end.
 */
export async function runJob(
  services: Services,
  { title, completed, failed }: Titles,
  work: (services: Services) => Promise<string | undefined>,
): Promise<JobResult> {
  const { progress, platform, texts } = services;
  if (progress.progress.workingInBackground) return 'busy';
  progress.changeWorkingInBackground(true);
  const stopAsking = platform.page.askBeforeClosing();
  // A phone that falls asleep stops the page, and the job with it.
  const letSleep = platform.wakeLock.keepOn();
  try {
    progress.changeMessages(title);
    const note = await reportAtEnd(services, work);
    progress.changeMessages(texts.text(completed), { subtitle: note ?? '' });
    return 'completed';
  } catch (error) {
    if (error instanceof JobCancelled) {
      progress.changeMessages(title);
      return 'declined';
    }
    LogsModule.logErrorToSync(error);
    progress.changeMessages(texts.text(failed), {
      subtitle: reason(services, error),
      failed: true,
    });
    return 'failed';
  } finally {
    letSleep();
    stopAsking();
    progress.changeWorkingInBackground(false);
  }
}

function reason({ texts }: Services, error: unknown): string {
  if (error instanceof JobError) return texts.replaceSomeText(error.text, error.values);
  const text = storageErrorText(error);
  return text ? texts.text(text) : '';
}

/** For an answer that a job cannot do without. */
export function orFail<T>(answer: EitherRef<T>, text: TextKey = 'bgg_no_answer'): T {
  if (EitherRef.hasErrors(answer)) throw bggError(answer.error, text);
  return answer.item;
}

/** `text` is for what BGG refuses in words of its own. */
export const bggError = (error: ErrorRef, text: TextKey = 'bgg_no_answer'): JobError =>
  new JobError(bggErrorText(error, text), error);

/** The job waits until BGG has put the collection together, unless the user cancels it. */
export async function loadCollection(
  services: Services,
  username: string,
): Promise<Remote<ItemRef>> {
  const { bgg, progress, texts } = services;
  const { title } = progress.progress;
  const waiting = new AbortController();
  const onWait = () =>
    progress.changeMessages(title, {
      subtitle: texts.text('bgg_prepares_collection'),
      cancel: () => waiting.abort(),
    });
  const answer = await readRemoteCollection(services, username, () =>
    bgg.awaitCollection(username, { onWait, signal: waiting.signal }),
  );
  if (waiting.signal.aborted) throw new JobCancelled();
  progress.changeMessages(title);
  return orFail(answer, 'bgg_no_collection');
}
