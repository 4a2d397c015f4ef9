import type { ItemRef } from '#/models/item_ref';
import { isSameUser } from '#/models/same_user';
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
import { type AskYesOrNo, type Confirm, joinOwner, mayMixAccounts } from '#/sync/accounts';
import { leaveOutDeletedEntries } from '#/sync/entries';
import { importCollection } from '#/sync/import_collection';
import { importPlays } from '#/sync/import_plays';
import { linkGamesByName } from '#/sync/same_games';
import { startSendingChanges } from '#/sync/start_sending';

/**
 * Brings the log in line with what a user has on BGG, as a rule the one who is signed in. Everything is
 * stored as it arrives: after a closed page the next import goes on from there. When the log came from
 * another account, `confirm` asks the user, and `isMe` whether the account is that of the device's owner:
 * without an answer nothing is imported.
 */
export async function performDownloadBGG(
  services: Services,
  {
    of,
    confirm = async () => false,
    isMe = async () => null,
    usesBgg = async () => null,
  }: { of?: string; confirm?: Confirm; isMe?: AskYesOrNo; usesBgg?: AskYesOrNo } = {},
): Promise<JobResult> {
  const isWanted =
    of || ((await mayMixAccounts(services, confirm)) && (await joinOwner(services, isMe)));
  if (!isWanted) return 'declined';
  const username = of ?? services.store.getState().collectionBGG.username;
  const measure = () => measurePictures(services);
  const result = await runJob(services, collectionTitles(services, username), async job => {
    if (!username) throw new JobError('bgg_no_login', null);
    const { items, unlisted, firstOwner } = await loadCollection(job, username);
    const isEmpty = items.length === 0;
    // BGG has signed the user in, so that name is spelled right.
    if (isEmpty && of) throw new JobError('bgg_no_collection', username);
    const lastCollId = Math.max(0, ...items.map(({ collid }) => collid));
    await job.repository.bggNotesService.noteImport(username, lastCollId, firstOwner);
    const entries = await leaveOutDeletedEntries(job, items);
    // Games that left the collection on BGG are hidden here. An empty answer would hide them all.
    const missingGames = isEmpty ? null : await importCollection(job, username, entries, unlisted);
    // The first covers of the shelf have their shapes by the time that the plays are there.
    void measure();
    const plays = await importPlays(job, username, usesBgg);
    await recogniseOwner(job, username);
    const error = missingGames ?? plays.error;
    if (error) throw bggError(error);
    // Games that were added by name can be linked only when all games of BGG are there.
    const linked = await job.repository.transaction(tx => linkGamesByName(job, tx));
    await job.repository.bggNotesService.setImportDone();
    const remarks = [
      isEmpty && job.texts.text('no_games_in_bgg'),
      linked > 0 && job.texts.replaceText('games_linked_to_bgg', '%%GAMES%%', linked),
      plays.unlisted > 0 &&
        job.texts.replaceText('plays_not_listed_by_bgg', '%plays%', plays.unlisted),
      await tellLeftOut(job, entries, plays.leftOut),
    ];
    return remarks.filter(Boolean).join(' ');
  });
  if (result !== 'busy') {
    startSendingChanges(services);
    void measure();
  }
  return result;
}

/** BGG lists some old entries by an id under which it no longer describes a game. */
async function tellLeftOut(
  { repository, texts }: Services,
  items: readonly ItemRef[],
  countPlays: number,
): Promise<string> {
  const games = await repository.gamesService.getGames({ onlyVisible: false });
  const known = new Set(games.map(({ bggId }) => bggId));
  const missing = new Set(items.map(({ id }) => id).filter(id => !known.has(id)));
  const left = [
    missing.size > 0 && texts.replaceText('count_games', '0', missing.size),
    countPlays > 0 && texts.replaceText('count_plays', '0', countPlays),
  ].filter(Boolean);
  return left.length > 0 ? texts.replaceText('left_out_by_bgg', '%items%', left.join(', ')) : '';
}

/** The player with the user name of the account is the owner of the device. */
const recogniseOwner = ({ repository }: Services, username: string): Promise<void> =>
  repository.transaction(async ({ playersService }) => {
    if (await playersService.getPlayerMe()) return;
    const players = await playersService.getPlayers();
    const owner = players.find(({ bggUsername }) => isSameUser(bggUsername, username));
    if (owner) await playersService.setMe(owner.id);
  });
