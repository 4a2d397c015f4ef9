import { inTurn } from '#/async/in_turn';
import { pointInTime } from '#/extensions/date_time';
import type { EntryPart } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import { GameState } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef } from '#/models/responses/either_ref';
import { getBGGUser } from '#/modules/bgg_user';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { isFor } from '#/sync/accounts';
import { noteBeforeSending, wasNeverSent } from '#/sync/before_sending';
import {
  chooseItem,
  leaveOutDeletedEntries,
  newEntry,
  noteOf,
  pullEntry,
  unknownEntry,
} from '#/sync/entries';
import { push } from '#/sync/merge';
import { askUntilSure, readRemoteCollection } from '#/sync/read_remote';
import { mayStillShow, type Outcome, settle, settleDeletion } from '#/sync/settle';

type Game = Stored<GameRepository>;

export const uploadGame = (services: Services, id: number): Promise<Outcome> =>
  inTurn(`game ${id}`, async () => {
    const { gamesService, bggChangesService } = services.repository;
    const game = await gamesService.getGameById(id);
    const deleted = await bggChangesService.getChange('deletedGame', id);
    return inTurnOnBgg(game?.bggId ?? deleted?.data.bggId ?? 0, () => upload(services, id));
  });

/**
 * A game that is deleted and added again gets another row, but may have the same entry on BGG. So requests
 * for one entry run one after the other; side by side, they could add a game twice.
 */
export const inTurnOnBgg = <T>(bggId: number, work: () => Promise<T>): Promise<T> =>
  inTurn(`entry of ${bggId}`, work);

/** After several quick edits, the first upload sends all of them, and the others find nothing to send. */
async function upload(services: Services, id: number): Promise<Outcome> {
  const { gamesService, bggChangesService } = services.repository;
  const deleted = await bggChangesService.getChange('deletedGame', id);
  const change =
    deleted?.doneDate === null ? deleted : await bggChangesService.getChange('entry', id);
  if (!change || change.doneDate) return 'DONE';
  const user = getBGGUser(services);
  if (!user) return 'FAILED';
  if (!isFor(user.username, change)) return 'WAITS';
  if (change.kind === 'deletedGame') return deleteEntries(services, user, change);
  const game = await gamesService.getGameById(id);
  if (!game?.visible || !GameState.hasBggId(game)) {
    // Nothing is left that BGG would have to hear of.
    await bggChangesService.forgetChanges([change.id]);
    return 'DONE';
  }
  if (game.bggCollId) return sendChanges(services, user, game, change);
  const outcome = await addEntry(services, user, game, change);
  return outcome === 'DONE' ? upload(services, id) : outcome;
}

async function sendChanges(
  services: Services,
  user: BGGUserData,
  game: Game,
  change: BggChange<'entry'>,
): Promise<Outcome> {
  const listed = await readEntries(services, user, game.bggId, game.bggCollId);
  if (EitherRef.hasErrors(listed)) return settle(services, [change], listed, game.name);
  // An entry that BGG does not list yet cannot have been changed there.
  const isListed = listed.item.some(({ collid }) => collid === game.bggCollId);
  const changed = isListed
    ? await pullGame(services, user, game.id, listed.item)
    : change.data.changed;
  return changed.length > 0 ? sendParts(services, user, game.id, changed) : 'DONE';
}

/** The entries of one game. An answer without the known one may be short. */
const readEntries = (
  services: Services,
  { username }: BGGUserData,
  bggId: number | null,
  collId: number | null,
): Promise<EitherRef<readonly ItemRef[]>> =>
  askUntilSure(
    services,
    () => services.bgg.userEntries(username, bggId),
    items => (!collId || items.some(({ collid }) => collid === collId) ? null : 'entry'),
  );

/** Takes over what BGG says of a game, or of one of its copies. Gives the parts that it has yet to hear. */
export const pullGame = (
  { repository }: Services,
  { username }: BGGUserData,
  id: number,
  items: readonly ItemRef[],
): Promise<readonly EntryPart[]> =>
  repository.transaction(async ({ gamesService, importService, bggChangesService }) => {
    const game = await gamesService.getGameById(id);
    // The user may have deleted it again while it was on its way.
    if (!game?.visible) return [];
    const noted = (await bggChangesService.getChange('entry', id))?.data;
    const item = chooseItem(game, items);
    if (!item) return noted?.changed ?? [];
    const entry = noted ?? (game.bggCollId ? unknownEntry : newEntry(game, { joins: false }));
    const { texts, data } = pullEntry(game, item, entry);
    const link = { bggCollId: item.collid, copies: items.length };
    await importService.updateGames([[id, { ...EntryTexts.toGame(texts), ...link }]]);
    await bggChangesService.noteAll([noteOf(id, username, data)]);
    return data.changed;
  });

/** If BGG refuses parts that were sent together, each is sent by itself. */
async function sendParts(
  services: Services,
  user: BGGUserData,
  id: number,
  parts: readonly EntryPart[],
): Promise<Outcome> {
  const { bgg, repository } = services;
  const sent = await noteAsPushed(repository, id, parts);
  if (!sent) return 'DONE';
  const { game, change } = sent;
  const answer = await bgg.updateGame(user, GameState.fromRepository(game), parts);
  if (answer.error?.kind === 'REFUSED' && parts.length > 1) {
    const outcomes: Outcome[] = [];
    for (const part of parts) outcomes.push(await sendParts(services, user, id, [part]));
    return outcomes.find(outcome => outcome !== 'DONE') ?? 'DONE';
  }
  if (!EitherRef.hasErrors(answer)) {
    const changed = change.data.changed.filter(part => !parts.includes(part));
    await repository.bggChangesService.setData(change, { ...change.data, changed });
    if (changed.length > 0) return 'DONE';
  }
  return settle(services, [change], answer, game.name);
}

/** Notes the parts that are about to be sent. Edits of the user change the same note meanwhile. */
const noteAsPushed = (
  repository: RepositoryService,
  id: number,
  parts: readonly EntryPart[],
): Promise<Readonly<{ game: Game; change: BggChange<'entry'> }> | null> =>
  repository.transaction(async ({ gamesService, bggChangesService }) => {
    const game = await gamesService.getGameById(id);
    const change = await bggChangesService.getChange('entry', id);
    if (!game || !change) return null;
    const texts = EntryTexts.of(game);
    const pushed = Object.assign({}, ...parts.map(part => EntryTexts.pick(texts, part)));
    const version = { ...change.data.base.at(-1), ...pushed };
    const data = { ...change.data, ...push(change.data, version) };
    await bggChangesService.setData(change, data);
    return { game, change: { ...change, data } };
  });

async function addEntry(
  services: Services,
  user: BGGUserData,
  game: Game,
  change: BggChange<'entry'>,
): Promise<Outcome> {
  const find = async () => {
    // Without the list nobody knows whether the game is on it, and a second copy must not be added.
    const answer = await readRemoteCollection(services, user.username);
    if (EitherRef.hasErrors(answer)) return null;
    const items = await leaveOutDeletedEntries(services, answer.item.items);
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
  await pullGame(services, user, game.id, entries);
  return 'DONE';
}

/** Asks BGG to add a game that its list lacks. Asked again too soon, it would add a second one. */
export async function askToAdd(
  services: Services,
  user: BGGUserData,
  game: Game,
  change: BggChange<'entry'>,
): Promise<Outcome> {
  const { bgg, repository } = services;
  const { addedDate = '' } = change.data;
  const name = `game ${game.id}`;
  if (mayStillShow(addedDate) && !(await wasNeverSent(services, name, addedDate))) return 'WAITS';
  const noteAsAdded = (addedDate: string) =>
    repository.transaction(async ({ bggChangesService }) => {
      const noted = await bggChangesService.getChange('entry', game.id);
      if (!noted) throw new Error('The game was deleted before it was added');
      await bggChangesService.setData(noted, { ...noted.data, addedDate });
    });
  const answer = await bgg.addGame(user, game.bggId ?? 0, {
    willSend: () => noteBeforeSending(services, name, noteAsAdded),
  });
  if (!EitherRef.hasErrors(answer)) return 'DONE';
  if (answer.error.kind !== 'LOST') await noteAsAdded('');
  return settle(services, [change], answer, game.name);
}

/** A game that was owned twice has two entries. */
async function deleteEntries(
  services: Services,
  user: BGGUserData,
  change: BggChange<'deletedGame'>,
): Promise<Outcome> {
  const { bgg } = services;
  const { name, bggId, collId, addedDate, lastCollId } = change.data;
  const find = async (): Promise<EitherRef<readonly number[]>> => {
    if (!bggId) return EitherRef.item([]);
    const listed = await readEntries(services, user, bggId, collId);
    if (EitherRef.hasErrors(listed)) return listed;
    const ids = listed.item.map(({ collid }) => collid);
    return EitherRef.item(ids.filter(id => collId === null || id === collId || id <= lastCollId));
  };
  const found = await find();
  if (EitherRef.hasErrors(found)) return settle(services, [change], found, name);
  const ids = [...new Set([...found.item, ...(collId ? [collId] : [])])];
  if (ids.length === 0 && addedDate && mayStillShow(addedDate)) return 'WAITS';
  let answer: EitherRef<unknown> = EitherRef.item('BGG has no entry');
  for (const id of ids) {
    const deleted = await bgg.deleteGame(user, bggId ?? 0, id);
    if (EitherRef.hasErrors(deleted)) answer = deleted;
  }
  const isThere = async () => (await find()).item?.length !== 0;
  const outcome = await settleDeletion(services, change, answer, { name, addedDate, isThere });
  if (outcome === 'DONE') await noteAsGone(services, change, Math.max(lastCollId, ...ids));
  return outcome;
}

/**
 * If the user adds the game again while its entry is being deleted, the deletion can no longer be stopped.
 * BGG's lists may still show the old entry, which the game must not get.
 */
const noteAsGone = (
  { repository }: Services,
  { id, entryId, username, data }: BggChange<'deletedGame'>,
  lastCollId: number,
): Promise<void> =>
  repository.transaction(async ({ gamesService, bggChangesService }) => {
    const latest = await bggChangesService.getChange('deletedGame', entryId);
    if (latest && latest.id !== id) return;
    const doneDate = pointInTime();
    await bggChangesService.noteAll([
      {
        kind: 'deletedGame',
        entryId,
        username,
        data: { ...data, collId: 0, lastCollId },
        doneDate,
      },
    ]);
    const game = await gamesService.getGameByBGGId(data.bggId ?? 0);
    const added = game && (await bggChangesService.getChange('entry', game.id));
    if (added) await bggChangesService.setData(added, { ...added.data, addedDate: '' });
  });
