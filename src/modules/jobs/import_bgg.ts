import { leaveOutDeletedEntries } from '#/modules/boardgame_module';
import { importCollection } from '#/modules/jobs/import_collection';
import { importPlays } from '#/modules/jobs/import_plays';
import {
  bggError,
  collectionTitles,
  JobError,
  type JobResult,
  loadCollection,
  runJob,
} from '#/modules/jobs/job';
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
  const result = await runJob(services, collectionTitles(services, username), async () => {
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
