/*
 * Brings a BGG collection into the log in two steps. Games that the log lacks are loaded and added
 * first; then one transaction goes over all stored games, reading them anew so that those just
 * added are among them. The second step also runs when the first gave an error, which is handed
 * back at the end. Both steps use the same map of entries by game id, so a game owned twice is one
 * game with two entries.
 */
import { dequal } from 'dequal';
import { groupBy } from '#/extensions/list';
import { EntryTexts } from '#/models/entry_texts';
import type { ItemRef } from '#/models/item_ref';
import { GameRepository } from '#/models/repository/game_repository';
import type { ErrorRef } from '#/models/responses/either_ref';
import { addCredits } from '#/modules/jobs/add_credits';
import { differences } from '#/modules/jobs/differences';
import { loadGames } from '#/modules/jobs/load_games';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import { getItemRefChanges } from '#/services/repositories/item_ref_changes';
import { isFor, readOwners } from '#/sync/accounts';
import { withoutEntry } from '#/sync/entries';
import { chooseItem, noteOf, pullEntry } from '#/sync/pull_entry';
import { getGamesRemovingDuplicates } from '#/sync/same_games';

/** The entries of a BGG collection by game: one that is owned twice has two. */
type Entries = ReadonlyMap<number, readonly ItemRef[]>;

/** Gives the error that kept games away. Games whose entries are `unlisted` stay as they are. */
export async function importCollection(
  services: Services,
  username: string,
  items: readonly ItemRef[],
  unlisted: ReadonlySet<number> = new Set(),
): Promise<ErrorRef | null> {
  LogsModule.logWarnToSync(`Games in BGG: ${items.length}`);
  const entries: Entries = groupBy(items, ({ id }) => id);
  const games = await services.repository.transaction(getGamesRemovingDuplicates);
  const known = new Set(games.map(({ bggId }) => bggId));
  const missing = new Map([...entries].filter(([bggId]) => !known.has(bggId)));
  const error = await addGames(services, missing);
  await pullEntries(services, username, entries, unlisted);
  return error;
}

/** Merges what this account says on BGG of its games. What is in another account stays as it is. */
const pullEntries = (
  { repository }: Services,
  username: string,
  entries: Entries,
  unlisted: ReadonlySet<number>,
): Promise<void> =>
  repository.transaction(async tx => {
    const { bggChangesService, bggNotesService, gamesService, importService } = tx;
    const games = await gamesService.getGames({ onlyVisible: false });
    const noted = await bggChangesService.getChanges('entry');
    const deleted = await bggNotesService.getNotes('deletedGame');
    const isDeleted = new Set(deleted.map(({ entryId }) => entryId));
    const ownerOf = await readOwners(tx, 'entry');

    const changes: [number, Partial<GameRepository>][] = [];
    const found: ReturnType<typeof noteOf>[] = [];
    const gone: number[] = [];
    for (const game of games) {
      const { id, bggId, bggCollId } = game;
      // A game without a BGG id looks under 0 here; its own branch below comes first, so neither
      // `change` nor `item` decides anything for it.
      const change = noted.get(bggId ?? 0);
      const items = entries.get(bggId ?? 0) ?? [];
      const item = chooseItem(game, items);
      // Being linked to the very entry that was chosen is enough to count as own, whoever is noted
      // as the owner.
      const isOwn = isFor(username, ownerOf(game)) || item?.collid === bggCollId;
      if (!bggId) {
        // No collection can list a game that has no BGG id, so a hidden one is shown again unless
        // a `deletedGame` note exists for it.
        if (!game.visible && !isDeleted.has(id)) changes.push([id, { visible: 1 }]);
      } else if (item) {
        // While a noted change has no `doneDate`, an entry of another account must touch neither
        // the game nor that note.
        if (!isOwn && change && !change.doneDate) continue;
        const isKnown = isOwn && game.visible;
        // Only a visible game of this account is merged with the data noted for it. Any other goes
        // through `withoutEntry` first and is pulled with null in place of that data.
        const { texts, data } = isKnown
          ? pullEntry(game, item, change?.data ?? null)
          : pullEntry(withoutEntry(game, change?.data), item, null);
        // Later lines win: the merged texts replace what `getItemRefChanges` gives, and a game
        // with two entries ends with `copies` 2.
        const columns = {
          ...getItemRefChanges(game, item, null, false),
          ...EntryTexts.toGame(texts),
          copies: items.length,
          visible: 1,
        };
        changes.push(...differences(game, columns));
        // Equal data needs no new note if the game is this account's. For a game that was not, the
        // note is written even then, because it carries the user name.
        if (isOwn && change && dequal(change.data, data)) continue;
        found.push(noteOf(bggId, username, data));
      } else if (game.visible && bggCollId && isOwn && !unlisted.has(bggCollId)) {
        // It has left the collection there, and with its entry all that was noted for it.
        changes.push([id, { visible: 0 }]);
        // The row itself stays and is only hidden; the note under its BGG id is dropped after the
        // loop.
        gone.push(bggId);
      }
    }
    LogsModule.logWarnToSync(`Games in repository: ${games.length} - to change: ${changes.length}`);
    // Columns and notes are written in one transaction, so a failure cannot leave a note that
    // disagrees with its game.
    await importService.updateGames(changes);
    await bggChangesService.forget('entry', ...gone);
    await bggChangesService.noteAll(found);
  });

/**
 * Each batch is stored in a transaction of its own together with its credits, so batches already
 * added stay if a later one fails.
 */
async function addGames(services: Services, entries: Entries): Promise<ErrorRef | null> {
  const { repository, progress, texts } = services;
  LogsModule.logWarnToSync(`ids no in local for download: ${entries.size}`);
  let itemsDownloaded = 0;
  const show = (subtitle: string) =>
    progress.changeMessages(texts.text('notif_download_game_title'), {
      subtitle,
      itemsForDownloading: entries.size,
      itemsDownloaded,
    });

  if (entries.size > 0) show('');
  return loadGames(services, [...entries.keys()], async games => {
    const rows = games.flatMap(game => {
      // Of two entries the first fills the new row, and `pullEntries` chooses between them
      // afterwards. A game without an entry gives no row.
      const [itemRef] = entries.get(game.id) ?? [];
      return itemRef ? GameRepository.fromBoardGame(game, null, { itemRef }) : [];
    });
    await repository.transaction(async tx => {
      await tx.importService.addGames(rows);
      await addCredits(tx, games);
    });
    // Counted after the transaction, so the progress never runs ahead of what is stored.
    itemsDownloaded += games.length;
    show(rows.at(-1)?.name ?? '');
  });
}
