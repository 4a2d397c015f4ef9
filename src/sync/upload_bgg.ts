import { pointInTime } from '#/extensions/date_time';
import { getQuantityPlays } from '#/extensions/list';
import type { PlayRef } from '#/models/bgg_board_game/play_ref';
import { GameState } from '#/models/game_state';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { type JobResult, loadCollection, orFail, runJob } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import { type AskYesOrNo, isFor, readOwners } from '#/sync/accounts';
import { changePlays, noteAsMissing, noteDeletion } from '#/sync/change_plays';
import { findPlayConflicts } from '#/sync/conflicts';
import { leaveOutDeletedEntries, noteNewEntry } from '#/sync/entries';
import { readRemotePlays } from '#/sync/read_remote';
import { failUnlessDone, sendAll, signIn } from '#/sync/send_all';
import { recognisePlays } from '#/sync/sent_plays';
import type { Outcome } from '#/sync/settle';
import { noteShown } from '#/sync/shown_versions';
import { startSendingChanges } from '#/sync/start_sending';
import { countUnknown, describeUnknown } from '#/sync/unknown_games';
import { uploadGame } from '#/sync/upload_game';
import { uploadPlay } from '#/sync/upload_play';
import { withPlays } from '#/sync/with_plays';

/**
 * Sends BGG what it lacks of the games and plays of this account. It deletes nothing there. `areDeleted` asks
 * whether plays that are gone from BGG shall go here, too: if not, BGG gets them again, and without an
 * answer they stay as they are.
 */
export async function performUploadBGG(
  services: Services,
  areDeleted: AskYesOrNo = async () => false,
): Promise<JobResult> {
  const { texts, store } = services;
  const { username } = store.getState().collectionBGG;
  const titles = {
    title: texts.replaceText('notif_upload_bgg_title', '%user%', username ?? ''),
    completed: 'process_completed',
    failed: 'notif_upload_error_title',
  } as const;
  const result = await runJob(services, titles, async job => {
    const user = await signIn(job);
    const ofGames = await uploadGames(job, user);
    const { outcomes, undecided, onlyHere } = await uploadPlays(job, user, areDeleted);
    failUnlessDone([...ofGames, ...outcomes]);
    if (onlyHere) return onlyHere;
    if (undecided > 0) return texts.replaceText('plays_differ_on_bgg', '%plays%', undecided);
    const { gamesService, playsService } = job.repository;
    const games = await gamesService.getGames({ onlyVisible: false });
    const unknown = countUnknown(games, await playsService.getAllPlays());
    return describeUnknown(texts, unknown) ?? texts.text('notif_upload_completed_title');
  });
  // Deletions are left, and what may only wait for BGG's lists.
  if (result !== 'busy') startSendingChanges(services);
  return result;
}

async function uploadGames(services: Services, { username }: BGGUserData) {
  const { items, unlisted, firstOwner } = await loadCollection(services, username);
  const entries = await leaveOutDeletedEntries(services, items);
  const onBgg = new Set([...entries.map(({ collid }) => collid), ...unlisted]);
  await noteUnlinkedGames(services, username, onBgg, firstOwner);

  const { bggChangesService } = services.repository;
  const changes = (await bggChangesService.getUnsentChanges(['entry'], username)).filter(
    ({ data }) => !data.deletion,
  );
  const listed = new Set(entries.map(({ id }) => id));
  const missing = changes.filter(({ entryId }) => !listed.has(entryId));
  LogsModule.logWarnToSync(`games not in bgg: ${missing.length}`);
  // BGG lists the new ones after a while: they are described when all are there.
  await sendAll(services, 'uploading_games', missing, (quiet, { entryId }) =>
    uploadGame(quiet, entryId, { isMissing: true }),
  );
  return sendAll(services, 'updating_games_from_bgg', changes);
}

/** Games whose entries are gone from BGG, and those that never had one, are to get one there. */
const noteUnlinkedGames = (
  { repository }: Services,
  username: string,
  onBgg: ReadonlySet<number>,
  firstOwner: string,
): Promise<void> =>
  repository.transaction(async tx => {
    const { gamesService, bggChangesService } = tx;
    const games = (await gamesService.getGamesInBGG()).filter(GameState.hasBggId);
    const ownerOf = await readOwners(tx, 'entry', firstOwner);
    const noted = await bggChangesService.getChanges('entry');
    for (const game of games) {
      const { bggId, bggCollId } = game;
      const owner = ownerOf(game);
      // BGG may not list yet what it took lately.
      const isThere = onBgg.has(bggCollId ?? 0) || owner.isNew;
      const isNoted = !bggCollId && noted.has(bggId);
      if (isThere || isNoted || !isFor(username, owner)) continue;
      await noteNewEntry(tx, username, game.id, { joins: false });
    }
  });

async function uploadPlays(
  services: Services,
  { username }: BGGUserData,
  areDeleted: AskYesOrNo,
): Promise<Readonly<{ outcomes: readonly Outcome[]; undecided: number; onlyHere: string | null }>> {
  const { repository, progress, texts } = services;
  progress.changeMessages(texts.text('uploading_plays'));
  const askedDate = pointInTime();
  const remote = orFail(await readRemotePlays(services, username));
  await recognisePlays(services, remote.items, username, remote.gone);
  await noteShown(services, remote.items);
  const onBgg = new Set([...remote.items.map(({ id }) => id), ...remote.unlisted]);
  const { gone, areListed } = await repository.transaction(async tx => {
    const rows = await tx.playsService.getAllPlays();
    const ownerOf = await readOwners(tx, 'play', remote.firstOwner);
    const games = await tx.gamesService.getGames({ onlyVisible: false });
    const known = new Set(games.filter(GameState.hasBggId).map(({ id }) => id));
    const plays = rows.filter(play => {
      const owner = ownerOf(play);
      const isUnlisted = !onBgg.has(play.bggPlayId) && owner.addedDate < askedDate;
      return known.has(play.gameId) && isUnlisted && isFor(username, owner);
    });
    // BGG took the others lately. They may be listed later, or have been deleted there: sent again, they might be
    // there twice.
    const missing = plays.filter(play => !ownerOf(play).isNew);
    const isGone = (play: Play) => play.bggPlayId !== null && ownerOf(play).username !== null;
    await noteAsMissing(
      tx,
      missing.filter(play => !isGone(play)),
      username,
    );
    return { gone: missing.filter(isGone), areListed: missing.length === plays.length };
  });
  const onlyHere = gone.length > 0 ? await settleGone(services, username, gone, areDeleted) : null;
  const { different, undecided } = await noteDifferences(services, remote.items);
  const changes = await repository.bggChangesService.getUnsentChanges(['play'], username);
  // Another phone may have written over what BGG got from here.
  const outcomes = await sendAll(services, 'uploading_plays', changes, (quiet, { entryId }) =>
    uploadPlay(quiet, entryId, { isAskedFor: different.has(entryId) }),
  );
  return { outcomes: [...outcomes, areListed ? 'DONE' : 'WAITS'], undecided, onlyHere };
}

/**
 * BGG gets all in which it is `different`. `undecided`: how many plays an older version left of which only the user
 * knows which side is newer: an import asks.
 */
async function noteDifferences(services: Services, listed: readonly PlayRef[]) {
  const { bggChangesService, playsService } = services.repository;
  const rows = await playsService.getAllPlays();
  const conflicts = await findPlayConflicts(services.repository, rows, listed);
  const ids = conflicts.flatMap(({ id, isBehind }) => (isBehind ? [] : id));
  const noted = await bggChangesService.getChanges('play', ids);
  const isNoted = (id: number) => noted.has(id) && !noted.get(id)?.data.isAssumed;
  const different = new Set(ids.filter(isNoted));
  await changePlays(services, [...different]);
  const undecided = new Set(ids.filter(id => !isNoted(id)));
  const count = getQuantityPlays(rows.filter(({ id }) => undecided.has(id)));
  return { different, undecided: count };
}

type Play = Stored<PlaysRepository>;

/** Only the user knows whether what was deleted elsewhere shall go here, too. If it stays only here, the text says so. */
async function settleGone(
  services: Services,
  username: string,
  plays: readonly Play[],
  areDeleted: AskYesOrNo,
): Promise<string | null> {
  const { repository, texts } = services;
  const games = await repository.gamesService.getGames({ onlyVisible: false });
  const names = new Map(games.map(({ id, name }) => [id, name]));
  const named = plays.map(({ gameId, playDate }) => ({
    gameName: names.get(gameId) ?? '',
    date: playDate,
  }));
  const say = (text: 'plays_gone_from_bgg' | 'plays_only_here') =>
    withPlays(texts, texts.replaceText(text, '%plays%', getQuantityPlays(plays)), named);
  const isWanted = await areDeleted(say('plays_gone_from_bgg'));
  if (isWanted === null) return say('plays_only_here');
  await repository.transaction(async tx => {
    // The user may have deleted some of them meanwhile.
    const left = await tx.playsService.getPlaysByIds(plays.map(({ id }) => id));
    if (!isWanted) return noteAsMissing(tx, left, username);
    for (const { id } of left) {
      await noteDeletion(services, tx, id);
      await tx.playsService.deletePlayById(id);
    }
  });
  return null;
}
