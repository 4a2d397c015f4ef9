import { pointInTime } from '#/extensions/date_time';
import { type EntryPart, entryParts } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import type { ItemRef } from '#/models/item_ref';
import type { BggChange } from '#/models/repository/bgg_change_repository';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import type { Services } from '#/modules/services';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { accountOf } from '#/sync/accounts';
import { merge } from '#/sync/merge';
import { areSameTexts, hasWords } from '#/sync/texts';

type Game = Stored<GameRepository>;
type Entry = BggChange<'entry'>['data'];

/**
 * Separates BGG's comment from notes that are only here. It is part of the stored notes, and so of backups.
 */
const BETWEEN_NOTES = '\n\n· · ·\n\n';

/** An entry of which this device does not know yet what BGG has said. */
export const unknownEntry: Entry = { base: [], unanswered: 0, changed: [] };

/**
 * For a game that BGG is to get with all that was said of it here. `joins`: its statuses were just chosen. If BGG
 * has more of them already, they stay.
 */
export function newEntry(game: Game, { joins }: Readonly<{ joins: boolean }>): Entry {
  const { comment, rating } = EntryTexts.blank;
  const base = [joins ? EntryTexts.blank : { comment, rating }];
  return { ...unknownEntry, base, changed: EntryTexts.saidParts(EntryTexts.of(game)) };
}

/** For the transaction that changes these parts of a game's entry. `before`: the game until then. */
export async function noteEdit(
  services: Services,
  tx: RepositoryService,
  before: Game,
  parts: readonly EntryPart[],
): Promise<void> {
  const noted = await tx.bggChangesService.getChange('entry', before.id);
  const data = noted?.data ?? unknownEntry;
  const texts = EntryTexts.of(before);
  const known = Object.assign({}, ...parts.map(part => EntryTexts.pick(texts, part)));
  const base = data.base.length > 0 ? data.base : [{}];
  await tx.bggChangesService.note('entry', before.id, {
    username: noted?.username ?? (await accountOf(services, tx)),
    data: {
      ...data,
      base: base.map(version => ({ ...known, ...version })),
      changed: [...new Set([...data.changed, ...parts])],
    },
  });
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
  const isNew = game.bggCollId !== item.collid;
  // The user may have owned it for long before there was an account.
  const isFromHere = !noted && !game.bggCollId && game.visible === 1;
  const { isRestored, ...data } =
    noted ?? (isFromHere ? newEntry(game, { joins: true }) : unknownEntry);
  // BGG's clock is not ours, but it tells whether somebody has changed the entry since.
  const isOutdated = isRestored && (data.lastmodified ?? item.lastmodified) !== item.lastmodified;
  const changed = data.changed.filter(part => !isFromHere || part === 'status');
  const base = data.base.map(version => ({ ...remote, ...version }));
  const isListed = base.some(version => areSameTexts(remote, version));

  const mergePart = (part: EntryPart) => {
    const [there, here] = [EntryTexts.pick(remote, part), EntryTexts.pick(local, part)];
    if (changed.includes(part)) {
      // Only what was edited since the restore is newer.
      if (isOutdated) return merge(there, here, { base: base.slice(-1), unanswered: 0 });
      return merge(there, here, { ...data, base });
    }
    if (data.base.some(version => isKnown(version, part))) {
      return merge(there, here, { base: [...base, here], unanswered: 0 });
    }
    return isSaid(remote, part) || (part === 'status' && !isNew) ? there : here;
  };
  const merged: EntryTexts = Object.assign({}, ...entryParts.map(mergePart));
  const isFirst = isFromHere || data.base.at(-1)?.comment === '';
  const comment =
    merged.comment === local.comment
      ? local.comment
      : keepOwnNotes(merged.comment, local.comment, { isFirst });
  const texts = { ...merged, comment };

  const isLeft = (part: EntryPart): boolean => {
    const [there, here] = [EntryTexts.pick(remote, part), EntryTexts.pick(texts, part)];
    // Of several versions that BGG was sent, a list that lags behind may show any.
    const isLatest = isOutdated || !isListed || areSameTexts(here, base.at(-1) ?? {});
    if (areSameTexts(there, here) && (isLatest || base.length < 2)) return false;
    if (changed.includes(part)) return true;
    // BGG shows comments to everybody: it gets those from before the account only when they are edited.
    const isForBgg = noted ? true : isFromHere && part !== 'comment';
    return isNew && isForBgg && !isSaid(remote, part) && isSaid(texts, part);
  };
  const left = entryParts.filter(isLeft);
  const { refusal, refusedDate, ...rest } = data;
  return {
    texts,
    data: {
      ...(left.length > 0 ? data : rest),
      base: isListed ? base : [remote],
      changed: left,
      lastmodified: item.lastmodified,
    },
  };
}

/** The entry that stands for the game. Of several copies, one may say the same already. */
export function chooseItem(game: Game, items: readonly ItemRef[]): ItemRef | undefined {
  const local = EntryTexts.of(game);
  const countDifferences = (item: ItemRef) =>
    EntryTexts.saidParts(local).filter(
      part => !areSameTexts(EntryTexts.pick(local, part), EntryTexts.ofListed(item)),
    ).length;
  const copies = items.filter(({ id }) => id === game.bggId);
  return (
    copies.find(({ collid }) => collid === game.bggCollId) ??
    copies.toSorted((a, b) => countDifferences(a) - countDifferences(b))[0]
  );
}

/** The note of an entry for `BggChange`. It is done when no part waits to be sent. */
export const noteOf = (entryId: number, username: string | null, data: Entry) => ({
  kind: 'entry' as const,
  entryId,
  username,
  data,
  doneDate: data.changed.length > 0 ? null : pointInTime(),
});

const isSaid = (texts: EntryTexts, part: EntryPart): boolean =>
  EntryTexts.saidParts(texts).includes(part);

const isKnown = (version: Partial<EntryTexts>, part: EntryPart): boolean =>
  Object.keys(EntryTexts.pick(version, part)).length > 0;

/**
 * Notes from before the entry had a comment exist only here, so they stay below that comment. BGG shows
 * comments to everybody: it gets these notes only when the user edits them.
 */
function keepOwnNotes(comment: string, notes: string, { isFirst }: { isFirst: boolean }): string {
  if (!isFirst && hasWords(comment, BETWEEN_NOTES)) return comment;
  const [, ...own] = notes.split(BETWEEN_NOTES);
  return addOwnNotes(comment, isFirst ? notes : own.join(BETWEEN_NOTES));
}

/** Below the comment of its entry, where an import leaves them alone. */
export function addOwnNotes(comment: string, own: string): string {
  if (!comment) return own;
  return hasWords(comment, own) ? comment : comment + BETWEEN_NOTES + own;
}

/** Lets another of the user's entries on BGG stand for a game. */
export const chooseEntry = (
  { repository }: Services,
  gameId: number,
  entry: ItemRef,
  palette: ImagePaletteInfo | null,
  { forceUpdateImage }: Readonly<{ forceUpdateImage: boolean }>,
): Promise<void> =>
  repository.transaction(async ({ gamesService, importService, bggChangesService }) => {
    const game = await gamesService.getGameById(gameId);
    if (!game) return;
    const change = await bggChangesService.getChange('entry', gameId);
    const noted = change?.data ?? { ...unknownEntry, base: [{ comment: '' }] };
    const { texts, data } = pullEntry(game, entry, { ...noted, base: noted.base.slice(-1) });
    await gamesService.updateItemRef(gameId, entry, palette, { forceUpdateImage });
    await importService.updateGames([[gameId, EntryTexts.toGame(texts)]]);
    await bggChangesService.noteAll([noteOf(gameId, change?.username ?? null, data)]);
  });

/**
 * The entries of the user's BGG collection without those of games that were deleted here. Such a
 * game comes back with an entry that was added on BGG later.
 */
export async function leaveOutDeletedEntries(
  { repository }: Services,
  items: readonly ItemRef[],
): Promise<readonly ItemRef[]> {
  const deletions = await repository.bggChangesService.getChanges('deletedGame');
  const bggIds = deletions.flatMap(({ data }) => data.bggId ?? []);
  const rows = await repository.gamesService.getGamesByBGGIds(bggIds);
  // The user may have added the game again since.
  const present = new Set(rows.filter(({ visible }) => visible).map(({ bggId }) => bggId));
  return items.filter(
    ({ id, collid }) =>
      !deletions.some(({ data, doneDate }) => {
        if (data.bggId !== id || (present.has(id) && !doneDate)) return false;
        return data.collId === null || collid === data.collId || collid <= data.lastCollId;
      }),
  );
}
