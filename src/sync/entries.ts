import { pointInTime } from '#/extensions/date_time';
import { type EntryPart, eachStatus, entryParts } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import { GameState } from '#/models/game_state';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import type { ItemRef } from '#/models/item_ref';
import type { BggChange, History } from '#/models/repository/bgg_change_repository';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { accountOf, ownerOf } from '#/sync/accounts';
import { merge } from '#/sync/merge';
import { areSameTexts, hasWords, joinTexts } from '#/sync/texts';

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

/**
 * Merges an entry of the user's BGG collection with its game: `texts` are what the game is to say, and
 * `data` tells what BGG has yet to hear. null: nothing was noted of the entry so far.
 */
export function pullEntry(
  game: Game,
  item: ItemRef,
  noted: Entry | null,
): Readonly<{ texts: EntryTexts; data: Entry }> {
  const [remote, local] = [EntryTexts.ofListed(item), EntryTexts.of(game)];
  const data = knownOf(game, item, noted);
  const { changed } = data;
  const known = versionsFor(item, data);
  const isNew = game.bggCollId !== item.collid;
  const { comment, rating } = EntryTexts.blank;
  // Stands in for texts that no earlier version has. The statuses on BGG win, unless it has none for an entry
  // that is new to this log: then BGG gets those of the game.
  const unknown =
    isNew && !isSaid(remote, 'status') ? EntryTexts.blank : { ...local, comment, rating };
  const latest = { ...local, ...EntryTexts.pick({ comment, rating, ...known.at(-1) }, changed) };
  const merged = mergeParts(remote, local, {
    base: [...known.map(version => ({ ...unknown, ...version })), latest],
    // BGG may never have got a comment that a backup brought back.
    unanswered: changed.includes('comment') ? data.unanswered : 0,
  });
  const texts = { ...merged, comment: addOwnNotes(merged.comment, local.comment, data) };

  const isBehind = known.some(version => areSameTexts(remote, version));
  const left = entryParts.filter(part => {
    const here = EntryTexts.pick(texts, [part]);
    const isUnsaid = !isSaid(remote, part) && isSaid(texts, part);
    if (!changed.includes(part)) return isUnsaid && isUnknown(data, part);
    // Of several versions that BGG was sent, a list that lags behind may show any.
    return !areSameTexts(here, remote) || (isBehind && !areSameTexts(here, latest));
  });
  const { isRestored, ...kept } = data;
  const { refusal, refusedDate, ...settled } = kept;
  return {
    texts,
    data: {
      ...(left.length > 0 ? kept : settled),
      base: isBehind ? known.map(version => ({ ...remote, ...version })) : [remote],
      changed: left,
      lastmodified: item.lastmodified,
    },
  };
}

/**
 * What this device knows of the entry. It may be new to it: an older version has imported it, or another copy stood for
 * the game so far. Then BGG gets the rating if it lacks one, but no notes: it shows comments to everybody, and gets those
 * that are here only when they are edited.
 */
function knownOf({ bggCollId }: Game, { collid }: ItemRef, noted: Entry | null): Entry {
  if (noted && (!bggCollId || bggCollId === collid)) return noted;
  // The user may have owned the game for long before there was an account.
  const isFirst = !bggCollId;
  const { rating: _, ...known } = isFirst
    ? EntryTexts.blank
    : { ...noted?.base.at(-1), comment: '' };
  return { ...unknownEntry, ...noted, base: [known], ...(isFirst && { changed: ['status'] }) };
}

/** The game without what another entry said of it, which has left BGG or is in another account. */
export const withoutEntry = (game: Game, noted?: Entry): Game => ({
  ...game,
  ...eachStatus(() => 0),
  myRating: 0,
  notes: addOwnNotes('', game.notes ?? '', noted),
});

/** Whether nobody knows what BGG has said in this part. */
const isUnknown = ({ base }: Entry, part: EntryPart): boolean =>
  base.some(version =>
    Object.values<unknown>(EntryTexts.pick(version, [part])).includes(undefined),
  );

/**
 * What BGG may still show. Its clock is not ours, but tells whether somebody has changed the entry since a backup was
 * made: only what was edited after the restore is newer then.
 */
const versionsFor = (item: ItemRef, { base, isRestored, lastmodified }: Entry) =>
  isRestored && (lastmodified ?? item.lastmodified) !== item.lastmodified ? base.slice(-1) : base;

/** BGG shows and takes all statuses at once: unless it shows those of an earlier version, they are news. */
function mergeParts(
  remote: EntryTexts,
  local: EntryTexts,
  { base, unanswered }: History<EntryTexts>,
): EntryTexts {
  const merged = entryParts.map(part => {
    const of = (texts: EntryTexts) => EntryTexts.pick(texts, [part]);
    const [there, versions] = [of(remote), base.map(of)];
    const isBehind = versions.some(version => areSameTexts(there, version));
    return merge(there, of(local), { base: isBehind ? versions : versions.slice(-1), unanswered });
  });
  return Object.assign({}, ...merged);
}

/** The entry that stands for the game. Of several copies, one may say the same already. */
export function chooseItem(game: Game, items: readonly ItemRef[]): ItemRef | undefined {
  const local = EntryTexts.of(game);
  const countDifferences = (item: ItemRef) =>
    EntryTexts.saidParts(local).filter(
      part => !areSameTexts(EntryTexts.pick(local, [part]), EntryTexts.ofListed(item)),
    ).length;
  const copies = items.filter(({ id }) => id === game.bggId);
  return (
    copies.find(({ collid }) => collid === game.bggCollId) ??
    copies.toSorted((a, b) => countDifferences(a) - countDifferences(b))[0]
  );
}

/** The note of an entry for `BggChange`. It is done when no part waits to be sent. */
export const noteOf = (bggId: number, username: string | null, data: Entry) => ({
  kind: 'entry' as const,
  entryId: bggId,
  username,
  data,
  doneDate: data.changed.length > 0 ? null : pointInTime(),
});

const isSaid = (texts: EntryTexts, part: EntryPart): boolean =>
  EntryTexts.saidParts(texts).includes(part);

/** Leaves notes that BGG never had below the comment of the entry. */
export function addOwnNotes(comment: string, notes: string, { base } = unknownEntry): string {
  const known = [comment, base.at(-1)?.comment ?? ''];
  const own = notes.split(BETWEEN_NOTES).filter(part => !known.some(text => hasWords(text, part)));
  return [comment, ...own].filter(Boolean).join(BETWEEN_NOTES);
}

/** Lets another of the user's entries on BGG stand for a game. */
export const chooseEntry = (
  services: Services,
  gameId: number,
  entry: ItemRef,
  palette: ImagePaletteInfo | null,
  { forceUpdateImage }: Readonly<{ forceUpdateImage: boolean }>,
): Promise<void> =>
  services.repository.transaction(async tx => {
    const { gamesService, importService, bggChangesService } = tx;
    const game = await gamesService.getGameById(gameId);
    if (!game) return;
    const change = await bggChangesService.getChange('entry', entry.id);
    const { texts, data } = pullEntry(game, entry, change?.data ?? null);
    await gamesService.updateItemRef(gameId, entry, palette, { forceUpdateImage });
    await importService.updateGames([[gameId, EntryTexts.toGame(texts)]]);
    await bggChangesService.noteAll([noteOf(entry.id, await accountOf(services, tx), data)]);
  });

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
