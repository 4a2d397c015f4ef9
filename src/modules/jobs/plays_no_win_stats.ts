import { JobError, type JobResult, runJob } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import { changePlays } from '#/sync/change_plays';
import { failUnlessDone, sendAll, signIn } from '#/sync/send_all';

/** Lets many plays count in statistics or not, here and on BGG. */
export function upddatePlaysNoWinStats(
  services: Services,
  ids: readonly number[],
  noInStats: boolean,
): Promise<JobResult> {
  const titles = {
    title: services.texts.text('uploading_plays'),
    completed: 'process_completed',
    failed: 'process_error',
  } as const;
  return runJob(services, titles, async job => {
    // The user sees the marks at once; to tell BGG takes a while.
    const toSend = await changePlays(services, ids, ({ playsService }) =>
      playsService.updateListPlayNoInStats(ids, noInStats),
    );
    if (toSend.length === 0) return;
    const readChanges = async () => [
      ...(await job.repository.bggChangesService.getChanges('play', toSend)).values(),
    ];
    try {
      await signIn(job);
      failUnlessDone(await sendAll(job, 'uploading_plays', await readChanges()));
    } catch (error) {
      if (!(error instanceof JobError)) throw error;
      LogsModule.logErrorToSync(error);
      // BGG gets them later. That is no reason to call the change here a failure.
      const waiting = (await readChanges()).filter(({ doneDate }) => doneDate === null);
      return job.texts.replaceText('upload_bgg_waiting_msg', '%%CHANGES%%', waiting.length);
    }
  });
}
