import { updateAllPlays } from '#/lists/plays';
import { GameState } from '#/models/game_state';
import { JobError, type JobResult, runJob } from '#/modules/jobs/job';
import { sendPlays, signIn } from '#/modules/jobs/send_all';
import { PlaysModule } from '#/modules/plays_module';
import type { Services } from '#/modules/services';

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
  return runJob(services, titles, async () => {
    await services.repository.playsService.updateListPlayNoInStats(ids, noInStats);
    // The user sees the marks at once; to tell BGG takes a while.
    await updateAllPlays(services);
    await signIn(services);
    const plays = await PlaysModule.getPlaysByIds(services, ids);
    const onBgg = plays.filter(({ game }) => GameState.hasBggId(game));
    const areSent = await sendPlays(
      services,
      onBgg.map(({ id }) => id),
    );
    if (!areSent) throw new JobError('bgg_refused_some', null);
  });
}
