/*
 * Overwrites the names and covers of linked games with those of the user's BGG collection, as a
 * job under runJob. The collection is loaded before the transaction opens; inside it, items are
 * grouped by BGG id, matched to games and reduced to differences. The update and the queue of
 * files to delete share that transaction.
 */
import { groupBy } from '#/extensions/list';
import { GameState } from '#/models/game_state';
import { differences } from '#/modules/jobs/differences';
import {
  collectionTitles,
  JobError,
  type JobResult,
  loadCollection,
  runJob,
} from '#/modules/jobs/job';
import { measurePictures } from '#/modules/jobs/measure_pictures';
import type { Services } from '#/modules/services';
import { getPictureLook } from '#/services/repositories/item_ref_changes';
import { chooseItem } from '#/sync/pull_entry';

/** Gives the games the names and covers that they have in the user's BGG collection. */
export async function performUpdateNamesAndImagesCollectionFromBGG(
  services: Services,
): Promise<JobResult> {
  const { username } = services.store.getState().collectionBGG;
  const result = await runJob(services, collectionTitles(services, username), async job => {
    // Thrown inside the job, so that runJob shows the reason.
    if (!username) throw new JobError('bgg_no_login', null);
    const { items } = await loadCollection(job, username);
    const itemsOf = groupBy(items, ({ id }) => id);
    await job.repository.transaction(async tx => {
      const games = await tx.gamesService.getGames({ onlyVisible: false });
      if (!games.some(GameState.hasBggId)) throw new JobError('no_linked_games_msg', null);
      const changes = games.filter(GameState.hasBggId).flatMap(game => {
        // Two copies may be two editions.
        const item = chooseItem(game, itemsOf.get(game.bggId) ?? []);
        if (!item) return [];
        // An empty value from BGG keeps what the game has.
        const urlThumb = item.thumbnail || game.urlThumb;
        // A changed thumbnail also resets the measured look, since measurePictures looks for a
        // widthImage of 0.
        return differences(game, {
          name: item.name || game.name,
          urlThumb,
          urlImage: item.image || game.urlImage,
          ...(urlThumb === game.urlThumb ? {} : getPictureLook(null)),
        });
      });
      const before = await tx.imagesService.getFileNames();
      await tx.importService.updateGames(changes);
      const after = await tx.imagesService.getFileNames();
      // Covers that the user had chosen go, unless something else still shows them.
      for (const name of before) {
        if (!after.has(name)) await tx.pendingService.addPending('deleteFile', name);
      }
    });
  });
  // Not awaited: the caller gets its result while covers are still being measured.
  if (result !== 'busy') void measurePictures(services);
  return result;
}
