import { pointInTime } from '#/extensions/date_time';
import { groupBy } from '#/extensions/list';
import { isEntryPart } from '#/models/edit_collection';
import { GameState } from '#/models/game_state';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { GameRepository } from '#/models/repository/game_repository';
import type { PlaysRepository } from '#/models/repository/plays_repository';
import type { Stored } from '#/models/repository/record';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { isSameUser } from '#/models/same_user';
import { JobError, type JobResult, loadCollection, orFail, runJob } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import { MINUTES_TO_DISTRUST_BGG } from '#/services/repositories/repository_bgg_changes_service';
import type { RepositoryService } from '#/services/repositories/repository_service';
import type { AskYesOrNo } from '#/sync/account_owner';
import { noteDeletion, untold } from '#/sync/change_plays';
import { leaveOutDeletedEntries } from '#/sync/collection_entries';
import { noteFormerIds, recogniseFormerPlays } from '#/sync/former_plays';
import { type Confirm, mayMixAccounts } from '#/sync/other_account';
import { readPlays } from '#/sync/read_remote';
import { sendAll, sendPlays, signIn } from '#/sync/send_all';
import { startSendingChanges } from '#/sync/send_changes';
import { recognisePlays } from '#/sync/sent_plays';
import { tellingNobody } from '#/sync/settle';
import { askToAdd, inTurnOnBgg, linkGame, uploadGame } from '#/sync/upload_game';

type Game = Stored<GameRepository>;

/**
 * Sends BGG what it lacks of the user's games and plays. It deletes nothing there. When the log came from
 * somebody else's account, `confirm` asks the user whether that is what he wants. `areDeleted` asks whether
 * plays that are gone from BGG shall go here, too: if not, BGG gets them again, and without an answer
 * they stay as they are.
 */
export async function performUploadBGG(
  services: Services,
  confirm: Confirm,
  areDeleted: AskYesOrNo = async () => false,
): Promise<JobResult> {
  if (!(await mayMixAccounts(services, 'upload_bgg_other_user', confirm))) return 'declined';
  const { texts, store } = services;
  const { username } = store.getState().collectionBGG;
  const titles = {
    title: texts.replaceText('notif_upload_bgg_title', '%user%', username ?? ''),
    completed: 'notif_upload_completed_title',
    failed: 'notif_upload_error_title',
  } as const;
  const result = await runJob(services, titles, async job => {
    const user = await signIn(job);
    const areGamesSent = await uploadGames(tellingNobody(job), user);
    const arePlaysSent = await uploadPlays(tellingNobody(job), user, areDeleted);
    if (!areGamesSent || !arePlaysSent) throw new JobError('bgg_refused_some', null);
  });
  // Deletions are left, and what may only wait for BGG's lists.
  if (result !== 'busy') startSendingChanges(services);
  return result;
}

/** Tells whether BGG took them all. */
async function uploadGames(services: Services, user: BGGUserData): Promise<boolean> {
  const { bggChangesService, gamesService } = services.repository;
  const load = async () => {
    const { items, unlisted } = await loadCollection(services, user.username);
    const listed = await leaveOutDeletedEntries(services, items);
    return { entries: groupBy(listed, ({ id }) => id), unlisted };
  };
  const games = (await gamesService.getGamesInBGG()).filter(GameState.hasBggId);
  let { entries, unlisted } = await load();
  const missing = games.filter(
    ({ bggId, bggCollId }) => !entries.has(bggId) && !unlisted.has(bggCollId ?? 0),
  );
  LogsModule.logWarnToSync(`games not in bgg: ${missing.length}`);

  await sendAll(services, 'uploading_games', missing, nameOf, game =>
    inTurnOnBgg(game.bggId, async () => {
      const change = await noteMissingGame(services, game.id, user);
      return !change || change.doneDate ? 'DONE' : askToAdd(services, user, game, change);
    }),
  );
  if (missing.length > 0) ({ entries, unlisted } = await load());
  for (const game of games) {
    const items = entries.get(game.bggId) ?? [];
    const isLinked =
      unlisted.has(game.bggCollId ?? 0) || items.some(({ collid }) => collid === game.bggCollId);
    if (!isLinked) await linkGame(services, game.id, items);
  }

  const unsent = await bggChangesService.getUnsentChanges(user.username, { withRefused: true });
  const ids = new Set(unsent.flatMap(({ kind, entryId }) => (isEntryPart(kind) ? entryId : [])));
  const toDescribe = games.filter(({ id }) => ids.has(id));
  const described = await sendAll(
    services,
    'updating_games_from_bgg',
    toDescribe,
    nameOf,
    ({ id }) => uploadGame(services, id),
  );
  const present = new Set((await gamesService.getGamesInBGG()).map(({ id }) => id));
  // BGG may take a while to list what it was sent. Such a game gets its status next time.
  const areListed = missing.every(({ id, bggId }) => entries.has(bggId) || !present.has(id));
  return areListed && described.length === toDescribe.length;
}

/** null for a game that was deleted while it waited for its turn: BGG must not get it any more. */
const noteMissingGame = (
  { repository }: Services,
  id: number,
  { username }: BGGUserData,
): Promise<BggChange<'newGame'> | null> =>
  repository.transaction(async ({ gamesService, importService, bggChangesService }) => {
    const game = await gamesService.getGameById(id);
    if (!game?.visible) return null;
    const noted = await bggChangesService.getChange('newGame', id);
    // BGG may not list yet what it was asked to add. An entry that was there before is gone.
    const isValid = noted && (!noted.doneDate || noted.data.sent);
    if (isValid && isSameUser(noted.username, username)) return noted;
    // The entry that it had is gone, or another account's.
    await importService.updateGames([[id, { bggCollId: null }]]);
    await bggChangesService.note('newGame', id, { username, data: { sent: null } });
    return bggChangesService.getChange('newGame', id);
  });

const nameOf = ({ name }: Game): string => name;

/** Tells whether BGG took them all. */
async function uploadPlays(
  services: Services,
  { username }: BGGUserData,
  areDeleted: AskYesOrNo,
): Promise<boolean> {
  const { repository, progress, texts } = services;
  progress.changeMessages(texts.text('uploading_plays'));
  const askedDate = pointInTime();
  const remote = orFail(await readPlays(services, username));
  const playsOnBgg = remote.items;
  await recognisePlays(services, playsOnBgg);
  await recogniseFormerPlays(services, playsOnBgg);
  const onBgg = new Set([...playsOnBgg.map(({ id }) => id), ...remote.unlisted]);
  const [missing, gone, edited, unlisted] = await repository.transaction(async tx => {
    const noted = new Map(
      (await tx.bggChangesService.getChanges('play')).map(change => [change.entryId, change]),
    );
    const games = await tx.gamesService.getGames({ onlyVisible: false });
    const known = new Set(games.filter(GameState.hasBggId).map(({ id }) => id));
    const others = (await tx.playsService.getAllPlays()).filter(
      ({ gameId, bggPlayId }) => !onBgg.has(bggPlayId) && known.has(gameId),
    );
    // BGG took it while its list was on the way, or does not list it yet.
    const isTaken = ({ id, bggPlayId }: (typeof others)[number]) =>
      Boolean(bggPlayId) && isNewThere(noted.get(id), username);
    const plays = others.filter(play => !isTaken(play));
    const wasThere = await findOwner(tx, username);
    const [gone, missing] = [plays.filter(wasThere), plays.filter(play => !wasThere(play))];
    await noteAsMissing(tx, missing, username);
    const isOther = new Set(plays.map(({ id }) => id));
    const edited = (
      await tx.bggChangesService.getUnsentChanges(username, { withRefused: true })
    ).flatMap(({ kind, entryId }) => (kind === 'play' && !isOther.has(entryId) ? [entryId] : []));
    // Nobody knows whether they were deleted there since. Sent again, they might be there twice.
    const unlisted = others.filter(play => {
      const doneDate = noted.get(play.id)?.doneDate;
      return isTaken(play) && doneDate && doneDate < askedDate;
    });
    return [missing.map(idOf), gone, edited, unlisted];
  });
  LogsModule.logWarnToSync(`plays in bgg: ${onBgg.size} - missing there: ${missing.length}`);
  const areSent = await sendPlays(services, [...missing, ...edited]);
  const areSettled = gone.length === 0 || (await settleGone(services, username, gone, areDeleted));
  return areSent && areSettled && unlisted.length === 0;
}

type Play = Stored<PlaysRepository>;

const idOf = ({ id }: Play): number => id;

/** Which of the plays with an id got it from this account, as far as anybody knows. */
async function findOwner(
  { bggNotesService }: RepositoryService,
  username: string,
): Promise<(play: Play) => boolean> {
  const owner = (await bggNotesService.getNote('import'))?.username;
  const former = await bggNotesService.getNote('formerPlays');
  const others = new Set(Object.values(former?.data ?? {}));
  return ({ id, bggPlayId }) =>
    Boolean(bggPlayId) && isSameUser(owner, username) && !others.has(id);
}

/** What has an id was deleted there, or is another account's: BGG takes it only as a new one. */
async function noteAsMissing(
  tx: RepositoryService,
  plays: readonly Play[],
  username: string,
): Promise<void> {
  await noteFormerIds(tx, plays);
  for (const { id } of plays) {
    await tx.playsService.updatePlayBggId(id, null);
    const noted = await tx.bggChangesService.getChange('play', id);
    const data = { ...untold, sent: noted?.data.sent ?? null };
    await tx.bggChangesService.note('play', id, { username, data });
  }
}

/** Only the user knows whether what was deleted elsewhere shall go here, too. Tells whether BGG took the rest. */
async function settleGone(
  services: Services,
  username: string,
  plays: readonly Play[],
  areDeleted: AskYesOrNo,
): Promise<boolean> {
  const { repository, texts } = services;
  const isWanted = await areDeleted(
    texts.replaceText('plays_gone_from_bgg', '%plays%', plays.length),
  );
  if (isWanted === null) return true;
  const ids = plays.map(idOf);
  await repository.transaction(async tx => {
    // The user may have deleted some of them meanwhile.
    const left = await tx.playsService.getPlaysByIds(ids);
    if (!isWanted) return noteAsMissing(tx, left, username);
    for (const { id } of left) {
      await noteDeletion(services, tx, id);
      await tx.playsService.deletePlayById(id);
    }
  });
  return isWanted || sendPlays(services, ids);
}

/** One that was logged while nobody was signed in may have gone to any account. */
const isNewThere = (change: BggChange<'play'> | undefined, username: string): boolean =>
  change !== undefined &&
  (change.username === null || isSameUser(change.username, username)) &&
  (change.doneDate ?? change.data.addedDate ?? '') > pointInTime(MINUTES_TO_DISTRUST_BGG);
