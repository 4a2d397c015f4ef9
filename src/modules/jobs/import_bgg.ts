import type { ItemRef } from '#/models/item_ref';
import { isSameUser } from '#/models/same_user';
import { leaveOutDeletedEntries } from '#/modules/collection_entries';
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
import { type Confirm, mayMixAccounts } from '#/modules/jobs/other_account';
import { startSendingChanges } from '#/modules/send_changes';
import type { Services } from '#/modules/services';

/**
 * Brings the log in line with what a user has on BGG, as a rule the one who is signed in. Everything is
 * stored as it arrives: after a closed page the next import goes on from there. When the log came from
 * another account, `confirm` asks the user; without it nothing is imported then.
 */
export async function performDownloadBGG(
  services: Services,
  { of, confirm = async () => false }: { of?: string; confirm?: Confirm } = {},
): Promise<JobResult> {
  if (!of && !(await mayMixAccounts(services, 'download_bgg_other_user', confirm))) {
    return 'declined';
  }
  const username = of ?? services.store.getState().collectionBGG.username;
  const result = await runJob(services, collectionTitles(services, username), async services => {
    if (!username) throw new JobError('bgg_no_login', null);
    const items = await loadCollection(services, username);
    // Games that left the collection on BGG are hidden here. An empty answer would hide them all.
    if (items.length === 0) {
      // BGG has signed the user in, so the name is spelled right.
      throw new JobError(of ? 'bgg_no_collection' : 'no_games_in_bgg', username);
    }
    await noteImport(services, username, items);
    const missingGames = await importCollection(
      services,
      await leaveOutDeletedEntries(services, items),
    );
    const { error: missingPlays, unlisted } = await importPlays(services, username);
    await recogniseOwner(services, username);
    const error = missingGames ?? missingPlays;
    if (error) throw bggError(error);
    await noteImportAsDone(services);
    if (unlisted === 0) return;
    return services.texts.replaceText('plays_not_listed_by_bgg', '%plays%', unlisted);
  });
  if (result !== 'busy') {
    startSendingChanges(services);
    void measurePictures(services);
  }
  return result;
}

/** From now on, the import that the user wanted has to be completed. */
const noteImport = (
  { repository }: Services,
  username: string,
  items: readonly ItemRef[],
): Promise<void> =>
  repository.transaction(async ({ bggChangesService }) => {
    const last = await bggChangesService.getChange('import', 0);
    const lastCollId = Math.max(...items.map(({ collid }) => collid));
    const data = { ...last?.data, lastCollId };
    await bggChangesService.note('import', 0, { username, data });
  });

/** Whoever signed in under their own name need not be asked which player they are. */
const recogniseOwner = ({ repository }: Services, username: string): Promise<void> =>
  repository.transaction(async ({ playersService }) => {
    if (await playersService.getPlayerMe()) return;
    const players = await playersService.getPlayers();
    const owner = players.find(({ bggUsername }) => isSameUser(bggUsername, username));
    if (owner) await playersService.setMe(owner.id);
  });

async function noteImportAsDone({ repository }: Services): Promise<void> {
  const change = await repository.bggChangesService.getChange('import', 0);
  if (change) await repository.bggChangesService.setDone([change.id]);
}
