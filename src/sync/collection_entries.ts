import { dequal } from 'dequal';
import { type EntryPart, entryParts } from '#/models/edit_collection';
import { EntryTexts } from '#/models/entry_texts';
import { GameState } from '#/models/game_state';
import type { ImagePaletteInfo } from '#/models/image_palette_info';
import type { ItemRef } from '#/models/item_ref';
import type { BggChange, BggChangeKind, History } from '#/models/repository/bgg_change_repository';
import type { SaidOnBgg } from '#/models/repository/bgg_note_repository';
import { GameRepository } from '#/models/repository/game_repository';
import type { Services } from '#/modules/services';
import { getItemRefChanges } from '#/services/repositories/item_ref_changes';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { merge } from '#/sync/merge';
import { hasWords } from '#/sync/texts';

/** Between BGG's comment and what is noted only here. As part of the notes it is in backups, too. */
const BETWEEN_NOTES = '\n\n· · ·\n\n';

/** null: what is said here stays, whatever BGG says. */
type Noted = ReadonlyMap<BggChangeKind, BggChange | null>;

/** What was noted for BGG of each game, by its id. */
export async function getNotedGames({
  bggChangesService,
}: RepositoryService): Promise<ReadonlyMap<number, Noted>> {
  const noted = new Map<number, Map<BggChangeKind, BggChange>>();
  const changes = await bggChangesService.getChanges('newGame', 'deletedGame', ...entryParts);
  for (const change of changes) {
    const { entryId, kind } = change;
    noted.set(entryId, (noted.get(entryId) ?? new Map()).set(kind, change));
  }
  return noted;
}

/** What a part is to say, here and on BGG. Without an entry there is nothing that others could have changed. */
export const mergeEntry = (
  game: GameRepository,
  item: ItemRef | null,
  part: EntryPart,
  history: History<Partial<EntryTexts>> = { base: [], isAnswered: false },
): Partial<EntryTexts> =>
  merge(item ? EntryTexts.ofListed(item, part) : {}, EntryTexts.of(game, part), history);

/**
 * What the entries of a game in the user's BGG collection change here: one that is owned twice has
 * two. What was changed here lately stays.
 */
export function getEntryChanges(
  game: GameRepository,
  entries: readonly ItemRef[],
  noted: Noted = new Map(),
  said?: SaidOnBgg,
): Partial<GameRepository> {
  if (!GameState.hasBggId(game)) return noted.has('deletedGame') ? {} : { visible: 1 };
  const item = entries.find(({ collid }) => collid === game.bggCollId) ?? entries[0];
  if (!item) {
    // A game that BGG never had did not leave it: it waits for its upload.
    return game.bggCollId && !noted.has('newGame') ? { visible: 0 } : {};
  }
  if (isHalfUploaded(game, item)) return { visible: 1 };
  const neverSaid = said && game.bggCollId === item.collid && !said.comment.includes(item.collid);
  const isFirstComment = !noted.has('newGame') && (!game.bggCollId || neverSaid === true);
  const kept = entryParts.flatMap(part => {
    const change = noted.get(part);
    return change === undefined
      ? []
      : EntryTexts.toGame(
          mergeEntry(game, item, part, (change as BggChange<EntryPart> | null)?.data),
        );
  });
  return {
    ...getItemRefChanges(game, item, null, false),
    notes: withOwnNotes(game, item.comment, isFirstComment),
    ...getEmptied(game, item, said),
    ...Object.assign({}, ...kept),
    copies: entries.length,
    visible: 1,
  };
}

/** What an entry once said of the game and says no more was taken out there. All else may never have got there. */
function getEmptied(game: GameRepository, { collid, comment, rating }: ItemRef, said?: SaidOnBgg) {
  const isEmptied = (part: keyof SaidOnBgg) =>
    game.bggCollId === collid && said?.[part].includes(collid);
  return {
    ...(!comment && isEmptied('comment') && { notes: getOwnNotes(game) }),
    ...(!rating && isEmptied('rating') && { myRating: 0 }),
  };
}

/** Those below the comment of the entry. */
const getOwnNotes = ({ notes }: GameRepository): string =>
  (notes ?? '').split(BETWEEN_NOTES).slice(1).join(BETWEEN_NOTES);

/** For the next import: these entries have a comment or a rating on BGG, or will have what they are being sent. */
export async function noteSaid(
  { bggNotesService }: RepositoryService,
  entries: readonly Readonly<{ collid: number; comment: unknown; rating: unknown }>[],
): Promise<void> {
  const lastImport = await bggNotesService.getNote('import');
  if (!lastImport) return;
  const { data } = lastImport;
  const find = (part: keyof SaidOnBgg) => {
    const said = entries.flatMap(entry => (entry[part] ? entry.collid : []));
    return [...new Set([...(data.said?.[part] ?? []), ...said])];
  };
  const said = { comment: find('comment'), rating: find('rating') };
  await bggNotesService.setData(lastImport, { ...data, said });
}

/** Lets another of the user's entries on BGG stand for a game. Notes that are only here stay below its comment. */
export const chooseEntry = (
  { repository }: Services,
  gameId: number,
  entry: ItemRef,
  palette: ImagePaletteInfo | null,
  { forceUpdateImage }: Readonly<{ forceUpdateImage: boolean }>,
): Promise<void> =>
  repository.transaction(async ({ gamesService, bggChangesService, bggNotesService }) => {
    const game = await gamesService.getGameById(gameId);
    if (!game) return;
    const edit = await bggChangesService.getChange('comment', gameId);
    const said = (await bggNotesService.getNote('import'))?.data.said;
    const isOnBgg = said?.comment.includes(game.bggCollId ?? 0) && (!edit || edit.doneDate);
    await gamesService.updateItemRef(gameId, entry, palette, { forceUpdateImage });
    await gamesService.updateGameNotes(gameId, withOwnNotes(game, entry.comment, !isOnBgg));
  });

/**
 * What was written here before the entry had a comment is nowhere else, so it stays below the comment of
 * that entry. BGG shows comments to everybody: it gets these notes only when the user edits them.
 */
function withOwnNotes(game: GameRepository, comment: string, isFirstComment: boolean) {
  const { notes } = game;
  if (!comment || !notes) return comment || notes;
  const own = isFirstComment ? notes : getOwnNotes(game);
  const isThere = !isFirstComment && hasWords(comment, BETWEEN_NOTES);
  return isThere ? comment : addOwnNotes(comment, own);
}

/** Below the comment of its entry, where an import leaves them alone. */
export function addOwnNotes(comment: string, own: string): string {
  if (!comment) return own;
  return hasWords(comment, own) ? comment : comment + BETWEEN_NOTES + own;
}

/**
 * A new entry on BGG starts without status, rating and notes. If no more was sent, because the page
 * was closed or the connection broke, it must not wipe out what the user chose here.
 */
export const isHalfUploaded = (game: GameRepository, item: ItemRef): boolean =>
  game.bggCollId !== item.collid &&
  getSaidParts({
    ...GameRepository.statusOf(item),
    notes: item.comment,
    myRating: item.rating,
  }).length === 0 &&
  getSaidParts(game).length > 0;

/** What the user has said of a game. */
export function getSaidParts(
  game: Parameters<typeof GameRepository.getSearchGameType>[0] &
    Pick<GameRepository, 'notes' | 'myRating'>,
): EntryPart[] {
  const isSaid: Record<EntryPart, boolean> = {
    comment: Boolean(game.notes),
    rating: Boolean(game.myRating),
    status: GameRepository.getSearchGameType(game).length > 0,
  };
  return entryParts.filter(part => isSaid[part]);
}

/** What the user has said of a game here, where an entry on BGG says something else or nothing. */
export function getPartsToSend(game: GameRepository, item: ItemRef): EntryPart[] {
  const isSame: Record<EntryPart, boolean> = {
    comment: game.notes === item.comment,
    rating: game.myRating === item.rating,
    status:
      dequal(GameRepository.statusOf(game), GameRepository.statusOf(item)) &&
      // It says nothing of a game that nobody wishes for, and BGG gives one to all that lack it.
      (!item.wishlist || (game.wishlistpriority || 3) === item.wishlistpriority),
  };
  return getSaidParts(game).filter(part => !isSame[part]);
}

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
        if (data.bggId !== id) return false;
        const isEntry = data.collId === null || data.collId === collid;
        return present.has(id) ? isEntry && doneDate : isEntry || collid <= data.lastCollId;
      }),
  );
}
