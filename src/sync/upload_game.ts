import { inTurn } from '#/async/in_turn';
import type { EntryPart } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import { GameState } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import type { BGGUserData } from '#/models/responses/bgg_user_data';
import { EitherRef } from '#/models/responses/either_ref';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { mayHaveArrived, noteBeforeSending } from '#/sync/before_sending';
import { isDeleted } from '#/sync/entries';
import { push } from '#/sync/merge';
import { chooseItem, noteOf, pullEntry } from '#/sync/pull_entry';
import { readRemoteEntries } from '#/sync/read_remote';
import {
  mayBeUnlisted,
  nothingSent,
  type Outcome,
  sendNoted,
  settle,
  settleDeletion,
} from '#/sync/settle';

type Game = Stored<GameRepository>;
type Change = BggChange<'entry'>;

/**
 * One game has one queue: uploads side by side could add it twice. `isMissing`: BGG's list was just read, and
 * lacks the game. It is only added then, as the list will show it later.
 */
export const uploadGame = (
  services: Services,
  bggId: number,
  { isMissing = false } = {},
): Promise<Outcome> => inTurn(queueOf(bggId), () => upload(services, bggId, isMissing));

const queueOf = (bggId: number): string => `game ${bggId}`;

/** After several quick edits, the first upload sends all of them, and the others find nothing to send. */
const upload = (services: Services, bggId: number, isMissing = false): Promise<Outcome> =>
  sendNoted(services, 'entry', bggId, async (change, user) => {
    if (change.data.deletion) return deleteEntries(services, user, change, change.data.deletion);
    const { gamesService, bggChangesService } = services.repository;
    const game = await gamesService.getGameByBGGId(bggId);
    if (!game?.visible) {
      // Nothing is left that BGG would have to hear of.
      await bggChangesService.forgetChanges([change.id]);
      return 'DONE';
    }

    const { bggCollId, name } = game;
    const listed = isMissing
      ? EitherRef.item([])
      : await readRemoteEntries(services, user, bggId, bggCollId);
    if (EitherRef.hasErrors(listed)) return settle(services, change, listed, name);
    const items = listed.item.filter(item => !isDeleted(item, change.data));
    if (!bggCollId && items.length === 0) {
      const outcome = await addEntry(services, user, change, name);
      return outcome === 'DONE' && !isMissing ? upload(services, bggId) : outcome;
    }
    // An entry that BGG does not list yet cannot have been changed there.
    const isListed = !bggCollId || items.some(({ collid }) => collid === bggCollId);
    const changed = isListed ? await pullGame(services, user, bggId, items) : change.data.changed;
    return changed.length > 0 ? sendParts(services, user, bggId, changed) : 'DONE';
  });

/** Takes over what BGG says of a game, or of one of its copies. Gives the parts that it has yet to hear. */
const pullGame = (
  { repository }: Services,
  { username }: BGGUserData,
  bggId: number,
  items: readonly ItemRef[],
): Promise<readonly EntryPart[]> =>
  repository.transaction(async ({ gamesService, importService, bggChangesService }) => {
    const game = await gamesService.getGameByBGGId(bggId);
    const change = await bggChangesService.getChange('entry', bggId);
    const item = game && chooseItem(game, items);
    // The user may have deleted it again while it was on its way.
    if (!game?.visible || !change || !item) return [];
    const { texts, data } = pullEntry(game, item, change.data);
    const link = { bggCollId: item.collid, copies: items.length };
    await importService.updateGames([[game.id, { ...EntryTexts.toGame(texts), ...link }]]);
    await bggChangesService.noteAll([noteOf(bggId, username, data)]);
    return data.changed;
  });

/** If BGG refuses parts that were sent together, each is sent by itself. */
async function sendParts(
  services: Services,
  user: BGGUserData,
  bggId: number,
  parts: readonly EntryPart[],
): Promise<Outcome> {
  const { bgg, repository } = services;
  const sent = await noteAsPushed(repository, bggId, parts);
  if (!sent) return 'DONE';
  const { game, change, before } = sent;
  const answer = await bgg.updateGame(user, GameState.fromRepository(game), parts);
  if (answer.error?.kind === 'REFUSED' && parts.length > 1) {
    const outcomes: Outcome[] = [];
    for (const part of parts) outcomes.push(await sendParts(services, user, bggId, [part]));
    return outcomes.find(outcome => outcome !== 'DONE') ?? 'DONE';
  }
  if (!EitherRef.hasErrors(answer)) {
    const changed = change.data.changed.filter(part => !parts.includes(part));
    await repository.bggChangesService.setData(change, { ...change.data, changed });
    if (changed.length > 0) return 'DONE';
  } else if (answer.error.kind !== 'LOST') {
    // It is certain that BGG did not get them.
    await repository.bggChangesService.setData(change, before);
  }
  return settle(services, change, answer, game.name);
}

/** Notes the parts that are about to be sent. Edits of the user change the same note meanwhile. */
const noteAsPushed = (
  repository: RepositoryService,
  bggId: number,
  parts: readonly EntryPart[],
): Promise<Readonly<{ game: Game; change: Change; before: Change['data'] }> | null> =>
  repository.transaction(async ({ gamesService, bggChangesService }) => {
    const game = await gamesService.getGameByBGGId(bggId);
    const change = await bggChangesService.getChange('entry', bggId);
    if (!game || !change) return null;
    const pushed = EntryTexts.pick(EntryTexts.of(game), parts);
    const version = { ...change.data.base.at(-1), ...pushed };
    const data = { ...change.data, ...push(change.data, version) };
    await bggChangesService.setData(change, data);
    return { game, change: { ...change, data }, before: change.data };
  });

/** Asks BGG to add a game that its list lacks. Asked again too soon, it would add a second one. */
async function addEntry(
  services: Services,
  user: BGGUserData,
  change: Change,
  name: string,
): Promise<Outcome> {
  const { bgg, repository } = services;
  const { entryId: bggId, data } = change;
  const queue = queueOf(bggId);
  if (await mayHaveArrived(services, queue, data.addedDate)) return 'WAITS';
  const noteAsAdded = (addedDate: string) =>
    repository.bggChangesService.revise('entry', bggId, data => {
      if (data.deletion) throw new Error('The game was deleted before it was added');
      return { ...data, addedDate };
    });
  const answer = await bgg.addGame(user, bggId, {
    willSend: () => noteBeforeSending(services, queue, noteAsAdded),
  });
  if (!EitherRef.hasErrors(answer)) return 'DONE';
  if (answer.error.kind !== 'LOST') await noteAsAdded('');
  return settle(services, change, answer, name);
}

/** A game that was owned twice has two entries. */
async function deleteEntries(
  services: Services,
  user: BGGUserData,
  change: Change,
  { name, collId, lastCollId }: NonNullable<Change['data']['deletion']>,
): Promise<Outcome> {
  const { entryId: bggId, data } = change;
  const listed = await readRemoteEntries(services, user, bggId, collId);
  if (EitherRef.hasErrors(listed)) return settle(services, change, listed, name);
  const ids = listed.item.map(({ collid }) => collid).filter(id => id <= (lastCollId ?? id));
  const isThere = async () => ids.length > 0;
  const known = new Set([...ids, ...(collId ? [collId] : [])]);
  if (known.size === 0 && mayBeUnlisted(data.addedDate)) return 'WAITS';
  let answer: EitherRef<unknown> = nothingSent;
  for (const id of known) {
    const deleted = await services.bgg.deleteGame(user, bggId, id);
    if (EitherRef.hasErrors(deleted)) answer = deleted;
  }
  const outcome = await settleDeletion(services, change, answer, name, isThere);
  const goneCollId = lastCollId ?? Math.max(0, ...known);
  if (outcome === 'DONE') {
    // BGG's lists may still show the old entry, which the game must not get if the user adds it again.
    const forget = ({ deletion, addedDate, ...known }: Change['data']) => ({
      ...known,
      goneCollId,
    });
    await services.repository.bggChangesService.revise('entry', bggId, forget);
  }
  return outcome;
}
