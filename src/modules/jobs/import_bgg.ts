import { leaveOutDeletedEntries } from '#/modules/boardgame_module';
import { importCollection } from '#/modules/jobs/import_collection';
import { importPlays } from '#/modules/jobs/import_plays';
import { bggError, JobError, type JobResult, loadCollection, runJob } from '#/modules/jobs/job';
import { measurePictures } from '#/modules/jobs/measure_pictures';
import type { Services } from '#/modules/services';

/**
 * Brings the log in line with what a user has on BGG. Everything is stored as it arrives: after a
 * closed page the next import goes on from there.
 */
export async function performDownloadBGG(
  services: Services,
  username = services.store.getState().collectionBGG.username,
): Promise<JobResult> {
  const { texts } = services;
  const titles = {
    title: texts.replaceText('notif_download_collection_title', '%user%', username ?? ''),
    completed: 'notif_download_completed_title',
    failed: 'notif_download_collection_error_title',
  } as const;
  const result = await runJob(services, titles, async () => {
    if (!username) throw new JobError('bgg_no_login', null);
    const items = await loadCollection(services, username);
    // Taken for the truth, an empty collection would hide all games.
    if (items.length === 0) throw new JobError('bgg_no_collection', username);
    const errors = [
      ...(await importCollection(services, await leaveOutDeletedEntries(services, items))),
      ...(await importPlays(services, username)),
    ];
    if (errors.length > 0) throw bggError(errors);
  });
  if (result !== 'busy') void measurePictures(services);
  return result;
}
