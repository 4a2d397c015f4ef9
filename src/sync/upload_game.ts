import { dequal } from 'dequal';
import { inTurn } from '#/async/in_turn';
import { pointInTime } from '#/extensions/date_time';
import { type EntryPart, entryParts, isEntryPart } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import { GameState } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import type { BggChange, BggChangeKind } from '#/models/repository/bgg_change_repository';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { accountOf, isFor } from '#/sync/accounts';
import { noteBeforeSending, wasNeverSent } from '#/sync/before_sending';
import {
  getEntryChanges,
  getNotedGames,
  getPartsToSend,
  getSaidParts,
  isHalfUploaded,
  leaveOutDeletedEntries,
  mergeEntry,
  noteSaid,
} from '#/sync/collection_entries';
import { mayStillShow, type Outcome, settle, settleDeletion } from '#/sync/settle';

type Game = Stored<GameRepository>;

/** Tells BGG what was noted of a game of the collection. Nobody waits for it. */
export function startGameUpload(services: Services, id: number): void {
  uploadGame(services, id).catch(LogsModule.logErrorToDataBase);
}

export const uploadGame = (services: Services, id: number): Promise<Outcome> =>
  inTurn(`game ${id}`, async () => {
    const { gamesService, bggChangesService } = services.repository;
    const game = await gamesService.getGameById(id);
    const deleted = await bggChangesService.getChange('deletedGame', id);
    return inTurnOnBgg(game?.bggId ?? deleted?.data.bggId ?? 0, () => upload(services, id));
  });

/**
 * A game that is deleted and added again gets another row, but may have the same entry on BGG: what
 * changes the entry follows each other, whatever the row. Side by side, a game would be added twice.
 */
export const inTurnOnBgg = <T>(bggId: number, work: () => Promise<T>): Promise<T> =>
  inTurn(`entry of ${bggId}`, work);

/** Several quick edits find all that was noted, so the last of them have nothing left to send. */
async function upload(services: Services, id: number): Promise<Outcome> {
  const { gamesService, bggChangesService } = services.repository;
  const noted = await bggChangesService.getChanges('newGame', 'deletedGame', ...entryParts);
  const changes = noted.filter(({ entryId, doneDate }) => entryId === id && !doneDate);
  if (changes.length === 0) return 'DONE';
  const user = getBGGUser(services);
  if (!user) return 'FAILED';
  if (!changes.every(change => isFor(user.username, change))) return 'WAITS';

  const deleted = changes.find(change => change.kind === 'deletedGame');
  if (deleted) return deleteEntry(services, user, deleted);
  const game = await gamesService.getGameById(id);
  const added = changes.find(change => change.kind === 'newGame');
  if (game && added) {
    const outcome = game.bggCollId
      ? await settle(services, [added], EitherRef.item('An import has found the entry'), game.name)
      : await addEntry(services, user, game, added);
    return outcome === 'DONE' ? upload(services, id) : outcome;
  }
  if (!game?.bggCollId) {
    // BGG has no entry that could be changed.
    await bggChangesService.forgetChanges(changes.map(change => change.id));
    return 'DONE';
  }
  return sendParts(services, user, game, changes);
}

/** Sent together, parts share a fate: when BGG refuses them, each has to try for itself. */
async function sendParts(
  services: Services,
  user: BGGUserData,
  game: Game,
  changes: readonly BggChange[],
): Promise<Outcome> {
  const { bgg, repository } = services;
  const end = (answer: EitherRef<unknown>) => settle(services, changes, answer, game.name);
  const onBgg = await bgg.userEntries(user.username, game.bggId);
  if (EitherRef.hasErrors(onBgg)) return end(onBgg);
  // What BGG does not list yet, nobody can have changed there.
  const item = onBgg.item.find(({ collid }) => collid === game.bggCollId) ?? null;
  const noted = changes.filter((change): change is BggChange<EntryPart> =>
    isEntryPart(change.kind),
  );
  const merged = noted.map(change => mergeEntry(game, item, change.kind, change.data));
  const parts = noted.map(({ kind }) => kind);
  await noteAsPushed(repository, game, item, parts, merged);
  const sent = { ...game, ...EntryTexts.toGame(Object.assign({}, ...merged)) };
  const answer = await bgg.updateGame(user, GameState.fromRepository(sent), parts);
  if (changes.length === 1 || answer.error?.kind !== 'REFUSED') {
    return end(answer);
  }
  const outcomes: Outcome[] = [];
  for (const change of changes) outcomes.push(await sendParts(services, user, game, [change]));
  return outcomes.find(outcome => outcome !== 'DONE') ?? 'DONE';
}

/**
 * BGG is about to be sent these parts, and this device takes over what they have from there. Whoever edits one
 * meanwhile changes the same note.
 */
const noteAsPushed = (
  repository: RepositoryService,
  game: Game,
  item: ItemRef | null,
  parts: readonly EntryPart[],
  merged: readonly Partial<EntryTexts>[],
): Promise<void> =>
  repository.transaction(async tx => {
    const { bggChangesService, gamesService, importService } = tx;
    for (const [index, part] of parts.entries()) {
      const change = await bggChangesService.getChange(part, game.id);
      const row = await gamesService.getGameById(game.id);
      if (!change || !row) continue;
      const columns = EntryTexts.toGame(merged[index] ?? {});
      const version = EntryTexts.of({ ...game, ...columns }, part);
      if (dequal(EntryTexts.of(row, part), EntryTexts.of(game, part))) {
        await importService.updateGames([[game.id, columns]]);
      }
      const listed = item ? [{ ...version, ...EntryTexts.ofListed(item, part) }] : [];
      const base = [...change.data.base, ...listed].filter(each => !dequal(each, version));
      await bggChangesService.setData(change, {
        base: [...base, version],
        sentDate: pointInTime(),
        isAnswered: false,
      });
      const { comment = '', rating = '0' } = version;
      await noteSaid(tx, [{ collid: game.bggCollId ?? 0, comment, rating: Number(rating) }]);
    }
  });

async function addEntry(
  services: Services,
  user: BGGUserData,
  game: Game,
  change: BggChange<'newGame'>,
): Promise<Outcome> {
  const find = async () => {
    // Without the list nobody knows whether the game is on it, and a second copy must not be added.
    const answer = await services.bgg.userCollection(user.username);
    if (EitherRef.hasErrors(answer)) return null;
    const items = await leaveOutDeletedEntries(services, answer.item);
    return items.filter(({ id }) => id === game.bggId);
  };
  let entries = await find();
  if (entries?.length === 0) {
    const outcome = await askToAdd(services, user, game, change);
    if (outcome !== 'DONE') return outcome;
    entries = await find();
  }
  if (!entries) return 'FAILED';
  if (entries.length === 0) return 'WAITS';
  await linkGame(services, game.id, entries);
  return 'DONE';
}

/** Asks BGG to add a game that its list lacks. Asked again too soon, it would add a second one. */
export async function askToAdd(
  services: Services,
  user: BGGUserData,
  game: Game,
  change: BggChange<'newGame'>,
): Promise<Outcome> {
  const { bgg, repository } = services;
  const { sent } = change.data;
  const name = `game ${game.id}`;
  if (sent && mayStillShow(sent.date) && !(await wasNeverSent(services, name, sent.id))) {
    return 'WAITS';
  }
  const sending = { id: crypto.randomUUID(), date: pointInTime() };
  const note = async () => {
    const rows = await repository.bggChangesService.setData(change, { sent: sending });
    if (rows === 0) throw new Error('The game was deleted before it was added');
  };
  const answer = await bgg.addGame(user, game.bggId ?? 0, {
    willSend: () => noteBeforeSending(services, name, sending.id, note),
  });
  if (!EitherRef.hasErrors(answer)) return 'DONE';
  if (answer.error.kind !== 'LOST')
    await repository.bggChangesService.setData(change, { sent: null });
  return settle(services, [change], answer, game.name);
}

/**
 * Gives a game the entry that it has on BGG. What the user has said of it here stays, and BGG gets it.
 * The rest comes from there: it would be lost with the first edit here. But what belongs to an earlier
 * entry, or to another account, must not wipe out what this one says.
 */
export async function linkGame(
  services: Services,
  id: number,
  entries: readonly ItemRef[],
): Promise<void> {
  await services.repository.transaction(async tx => {
    const game = await tx.gamesService.getGameById(id);
    // The user may have deleted it again while it was on its way.
    if (!game?.visible) return;
    // One of several copies may say the same already. Another would be changed for nothing.
    const [entry] = entries
      .map(item => ({ item, toSend: getPartsToSend(game, item) }))
      .sort((one, other) => one.toSend.length - other.toSend.length);
    if (entry?.item.id !== game.bggId) return;
    const { item, toSend } = entry;
    const noted = (await getNotedGames(tx)).get(id) ?? new Map();
    const added = await tx.bggChangesService.getChange('newGame', id);
    const isBack = added?.data.hadEntry ?? false;
    const isNews = !isBack && !game.bggCollId;
    const said = isBack ? [] : getSaidParts(game);
    const kept = new Map<BggChangeKind, BggChange | null>(
      [...noted.keys(), ...said].map(kind => [kind, null]),
    );
    const status = noted.get('status');
    if (status && !isBack) kept.set('status', status);
    const changes = getEntryChanges(game, [item], kept);
    const link = { bggCollId: item.collid, copies: entries.length };
    await tx.importService.updateGames([[id, { ...changes, ...link }]]);
    await noteSaid(tx, [item]);
    const isForBgg = (part: EntryPart) => isNews || isHalfUploaded(game, item) || noted.has(part);
    await noteParts(services, tx, id, toSend.filter(isForBgg), part =>
      // Of two comments, both stay.
      part === 'comment' ? { comment: '' } : EntryTexts.ofListed(item, part),
    );
    if (added) await tx.bggChangesService.setDone([added.id]);
  });
}

/** For the transaction that changes these parts. `before` gives what BGG has of one as yet. */
export async function noteParts(
  services: Services,
  tx: RepositoryService,
  id: number,
  parts: readonly EntryPart[],
  before: (part: EntryPart) => Partial<EntryTexts>,
): Promise<void> {
  const { bggChangesService } = tx;
  const username = await accountOf(services, tx);
  for (const part of parts) {
    const noted = await bggChangesService.getChange(part, id);
    const { base, isAnswered } = noted?.data ?? { base: [before(part)], isAnswered: true };
    await bggChangesService.note(part, id, { username, data: { base, isAnswered } });
  }
}

async function deleteEntry(
  services: Services,
  user: BGGUserData,
  change: BggChange<'deletedGame'>,
): Promise<Outcome> {
  const { bgg, repository } = services;
  const { bggId, addedDate } = change.data;
  let { collId } = change.data;
  if (addedDate && collId === null) {
    const answer = await bgg.userCollection(user.username);
    if (EitherRef.hasErrors(answer)) return 'FAILED';
    collId = answer.item.findLast(({ id }) => id === bggId)?.collid ?? 0;
    if (!collId && mayStillShow(addedDate)) return 'WAITS';
    await repository.bggChangesService.setData(change, { ...change.data, collId });
  }
  const answer =
    bggId && collId
      ? await bgg.deleteGame(user, bggId, collId)
      : EitherRef.item('BGG never had the game');
  const outcome = await settleDeletion(services, change, answer, {
    name: change.data.name ?? '',
    addedDate,
    isThere: async () => {
      const listed = await bgg.userEntries(user.username, bggId);
      return EitherRef.hasErrors(listed) || listed.item.some(({ collid }) => collid === collId);
    },
  });
  if (outcome === 'DONE' && collId) await noteAsGone(services, change, collId);
  return outcome;
}

/**
 * Who adds a game again while its entry is being deleted takes that back too late. BGG's lists may
 * still show the entry, which the game must not get.
 */
const noteAsGone = (
  { repository }: Services,
  { entryId, username, data }: BggChange<'deletedGame'>,
  collId: number,
): Promise<void> =>
  repository.transaction(async ({ gamesService, bggChangesService }) => {
    if (await bggChangesService.getChange('deletedGame', entryId)) return;
    await bggChangesService.note('deletedGame', entryId, { username, data: { ...data, collId } });
    const deleted = await bggChangesService.getChange('deletedGame', entryId);
    if (deleted) await bggChangesService.setDone([deleted.id]);
    const game = await gamesService.getGameByBGGId(data.bggId ?? 0);
    const added = game && (await bggChangesService.getChange('newGame', game.id));
    if (added) await bggChangesService.setData(added, { sent: null });
  });
