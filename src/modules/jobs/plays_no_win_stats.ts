import { type JobResult, runJob } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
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
    await changePlays(services, ids, ({ playsService }) =>
      playsService.updateListPlayNoInStats(ids, noInStats),
    );
    await signIn(job);
    const changes = await job.repository.bggChangesService.getChanges('play', ids);
    failUnlessDone(await sendAll(job, 'uploading_plays', [...changes.values()]));
  });
}
