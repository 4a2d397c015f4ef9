import { groupBy } from '#/extensions/list';
import type { ItemRef } from '#/models/item_ref';
import { GameRepository } from '#/models/repository/game_repository';
import type { ErrorRef } from '#/models/responses/either_ref';
import { addCredits } from '#/modules/jobs/add_credits';
import { differences } from '#/modules/jobs/differences';
import { loadGames } from '#/modules/jobs/load_games';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import { getItemRefChanges } from '#/services/repositories/item_ref_changes';
import { getEntryChanges, getNotedGames, noteSaid } from '#/sync/collection_entries';
import { getGamesRemovingDuplicates } from '#/sync/same_games';

/** The entries of a BGG collection by game: one that is owned twice has two. */
type Entries = ReadonlyMap<number, readonly ItemRef[]>;

/** Gives the error that kept games away. Games whose entries are `unlisted` stay as they are. */
export async function importCollection(
  services: Services,
  items: readonly ItemRef[],
  unlisted: ReadonlySet<number> = new Set(),
): Promise<ErrorRef | null> {
  LogsModule.logWarnToSync(`Games in BGG: ${items.length}`);
  const entries: Entries = groupBy(items, ({ id }) => id);
  const known = await updateKnownGames(services, entries, unlisted);
  return addGames(services, new Map([...entries].filter(([bggId]) => !known.has(bggId))));
}

/** Gives the BGG ids of the games that the log has. */
async function updateKnownGames(
  services: Services,
  entries: Entries,
  unlisted: ReadonlySet<number>,
): Promise<ReadonlySet<number | null>> {
  return services.repository.transaction(async tx => {
    const games = await getGamesRemovingDuplicates(tx);
    const noted = await getNotedGames(tx);
    const said = (await tx.bggNotesService.getNote('import'))?.data.said;
    const changes = games.flatMap(game => {
      const items = entries.get(game.bggId ?? 0) ?? [];
      if (items.length === 0 && unlisted.has(game.bggCollId ?? 0)) return [];
      return differences(game, getEntryChanges(game, items, noted.get(game.id), said));
    });
    LogsModule.logWarnToSync(`Games in repository: ${games.length} - to change: ${changes.length}`);
    await tx.importService.updateGames(changes);
    await noteSaid(tx, [...entries.values()].flat());
    return new Set(games.map(({ bggId }) => bggId));
  });
}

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
      const [itemRef, ...others] = entries.get(game.id) ?? [];
      if (!itemRef) return [];
      const row = GameRepository.fromBoardGame(game, null, { itemRef });
      const changes = getItemRefChanges(row, itemRef, null, false);
      return [{ ...row, ...changes, copies: 1 + others.length }];
    });
    await repository.transaction(async tx => {
      await tx.importService.addGames(rows);
      await addCredits(tx, games);
    });
    itemsDownloaded += games.length;
    show(rows.at(-1)?.name ?? '');
  });
}
