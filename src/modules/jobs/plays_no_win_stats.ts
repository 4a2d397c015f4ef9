import { JobError, type JobResult, runJob } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import { changePlays } from '#/sync/change_plays';
import { sendPlays, signIn } from '#/sync/send_all';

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
  return runJob(services, titles, async quiet => {
    // The user sees the marks at once; to tell BGG takes a while.
    await changePlays(services, ids, ({ playsService }) =>
      playsService.updateListPlayNoInStats(ids, noInStats),
    );
    await signIn(quiet);
    const areSent = await sendPlays(quiet, ids);
    if (!areSent) throw new JobError('bgg_refused_some', null);
  });
}
