import { type EntryPart, eachStatus } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import { GameState } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { ownerOf } from '#/sync/accounts';
import { hasWords, joinTexts } from '#/sync/texts';

type Game = Stored<GameRepository>;
type Entry = BggChange<'entry'>['data'];

/**
 * Separates BGG's comment from notes that are only here. It is part of the stored notes, and so of backups.
 */
const BETWEEN_NOTES = '\n\n· · ·\n\n';

/** For an entry that BGG's lists are sure to show. */
const LONG_AGO = '2000-01-01 00:00:00';

/**
 * An entry of which this device does not know yet what BGG has said. Of a part that is missing in `base`, BGG gets what
 * was said here, unless it says something itself.
 */
export const unknownEntry: Entry = { base: [{}], unanswered: 0, changed: [] };

/**
 * For the transaction after which BGG is to have the game, with all that was said of it here. The entry that it had
 * there may be gone: the upload looks for one. `joins`: its statuses were just chosen. If BGG has more of them
 * already, they stay.
 */
export async function noteNewEntry(
  tx: RepositoryService,
  username: string | null,
  id: number,
  { joins }: Readonly<{ joins: boolean }>,
): Promise<void> {
  const game = await tx.gamesService.getGameById(id);
  if (!game || !GameState.hasBggId(game)) return;
  const { bggId } = game;
  await tx.importService.updateGames([[id, { bggCollId: null, copies: 1 }]]);
  const noted = await tx.bggChangesService.getChange('entry', bggId);
  await tx.bggChangesService.forget('entry', bggId);
  if (username === null) return;
  const { addedDate, deletion, goneCollId } = noted?.data ?? {};
  // What was said of an earlier entry goes there only if BGG says nothing by now.
  const isNew = (part: EntryPart) => !game.bggCollId || (joins && part === 'status');
  const data = {
    ...unknownEntry,
    base: [joins ? EntryTexts.pick(EntryTexts.blank, ['status']) : {}],
    changed: EntryTexts.saidParts(EntryTexts.of(game)).filter(isNew),
    // BGG still has an entry that it has yet to delete. Deleted once more, the game has to leave BGG, too.
    addedDate: addedDate ?? (deletion && LONG_AGO),
    goneCollId,
  };
  await tx.bggChangesService.note('entry', bggId, { username, data });
}

/** For the transaction that changes these parts of a game's entry. `before`: the game until then. */
export async function noteEdit(
  services: Services,
  tx: RepositoryService,
  before: Game,
  parts: readonly EntryPart[],
): Promise<void> {
  const bggId = before.bggId ?? 0;
  const noted = await tx.bggChangesService.getChange('entry', bggId);
  const data = noted?.data ?? firstEdit(before, parts);
  await tx.bggChangesService.note('entry', bggId, {
    username: noted?.username ?? (await ownerOf(services, tx, before)),
    data: { ...data, changed: [...new Set([...data.changed, ...parts])] },
  });
}

/** For an entry that an older version has imported or sent. BGG may never have had what stood here before the edit. */
function firstEdit(before: Game, parts: readonly EntryPart[]): Entry {
  const { rating: _, ...known } = EntryTexts.pick(EntryTexts.of(before), parts);
  return { ...unknownEntry, base: [{ comment: '', ...known }], unanswered: 1 };
}

/** The game without what another entry said of it, which has left BGG or is in another account. */
export const withoutEntry = (game: Game, noted?: Entry): Game => ({
  ...game,
  ...eachStatus(() => 0),
  myRating: 0,
  notes: addOwnNotes('', game.notes ?? '', noted),
});

export const isSaid = (texts: EntryTexts, part: EntryPart): boolean =>
  EntryTexts.saidParts(texts).includes(part);

/** Leaves notes that BGG never had below the comment of the entry. */
export function addOwnNotes(comment: string, notes: string, { base } = unknownEntry): string {
  const known = [comment, base.at(-1)?.comment ?? ''];
  const own = notes.split(BETWEEN_NOTES).filter(part => !known.some(text => hasWords(text, part)));
  return [comment, ...own].filter(Boolean).join(BETWEEN_NOTES);
}

/**
 * For the transaction before a copy of the game leaves BGG: what the user said of the game there stays with the copy
 * that is left.
 */
export async function keepTexts(
  services: Services,
  tx: RepositoryService,
  gameId: number,
  copy: ItemRef,
): Promise<void> {
  const game = await tx.gamesService.getGameById(gameId);
  if (!game) return;
  const noted = await tx.bggChangesService.getChange('entry', copy.id);
  const [gone, local] = [EntryTexts.ofListed(copy), EntryTexts.of(game)];
  const rating = isSaid(local, 'rating') ? local.rating : gone.rating;
  const texts = { ...local, rating, comment: joinTexts(local.comment, gone.comment) };
  await tx.importService.updateGames([[gameId, EntryTexts.toGame(texts)]]);
  // Notes that are only here stay private, and BGG takes a comment as a whole.
  const own = addOwnNotes('', local.comment, noted?.data);
  const isOnBgg = hasWords(noted?.data.base.at(-1)?.comment ?? '', gone.comment);
  const parts: EntryPart[] = rating === local.rating ? [] : ['rating'];
  if (!isOnBgg && hasWords(gone.comment, own)) parts.push('comment');
  if (parts.length > 0) await noteEdit(services, tx, game, parts);
}

/** Whether the entry left BGG with its game, or is about to. One that was added on BGG later has a higher id. */
export const isDeleted = ({ collid }: ItemRef, { deletion, goneCollId = 0 }: Entry): boolean =>
  deletion !== undefined || collid <= goneCollId;

/** The entries of the user's BGG collection without those of games that were deleted here. */
export async function leaveOutDeletedEntries(
  { repository }: Services,
  items: readonly ItemRef[],
): Promise<readonly ItemRef[]> {
  const noted = await repository.bggChangesService.getChanges('entry');
  return items.filter(item => !isDeleted(item, noted.get(item.id)?.data ?? unknownEntry));
}
