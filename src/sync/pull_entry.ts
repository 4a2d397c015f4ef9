import { pointInTime } from '#/extensions/date_time';
import { type EntryPart, entryParts } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import type { ItemRef } from '#/models/item_ref';
import type { BggChange, History } from '#/models/repository/bgg_change_repository';
import type { GameRepository } from '#/models/repository/game_repository';
import type { Stored } from '#/models/repository/record';
import type { Services } from '#/modules/services';
import { accountOf } from '#/sync/accounts';
import { addOwnNotes, isSaid, unknownEntry } from '#/sync/entries';
import { merge } from '#/sync/merge';
import { areSameTexts } from '#/sync/texts';

type Game = Stored<GameRepository>;
type Entry = BggChange<'entry'>['data'];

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
    // BGG may never have got the last comment that it was sent, or that a backup brought back. `latest` repeats it.
    unanswered: changed.includes('comment') && data.unanswered ? data.unanswered + 1 : 0,
  });
  // Once they are edited, BGG gets all notes.
  const notes = changed.includes('comment')
    ? merged.comment
    : addOwnNotes(merged.comment, local.comment, data);
  const texts = { ...merged, comment: notes };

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
      ...(isBehind
        ? { base: known.map(version => ({ ...remote, ...version })) }
        : { base: [remote], unanswered: 0 }),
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

/** Whether nobody knows what BGG has said in this part. */
const isUnknown = ({ base }: Entry, part: EntryPart): boolean =>
  base.some(version =>
    Object.values<unknown>(EntryTexts.pick(version, [part])).includes(undefined),
  );

/**
 * What BGG may still show. Its clock is not ours, but tells whether somebody has changed the entry since a backup was
 * made: only what was edited after the restore is newer then. Of notes, nothing is lost all the same.
 */
const versionsFor = (item: ItemRef, { base, isRestored, lastmodified }: Entry) =>
  isRestored && (lastmodified ?? item.lastmodified) !== item.lastmodified
    ? base.map(({ comment = '' }) => ({ ...base.at(-1), comment }))
    : base;

/** BGG shows and takes all statuses at once: unless it shows those of an earlier version, they are news. */
function mergeParts(
  remote: EntryTexts,
  local: EntryTexts,
  { base, unanswered }: History<EntryTexts>,
): EntryTexts {
  const merged = entryParts.map(part => {
    const of = (texts: EntryTexts) => EntryTexts.pick(texts, [part]);
    const [there, versions] = [of(remote), base.map(of)];
    const isNews = !versions.some(version => areSameTexts(there, version));
    const known = isNews && part === 'status' ? versions.slice(-1) : versions;
    return merge(there, of(local), { base: known, unanswered });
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
