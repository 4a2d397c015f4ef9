import { groupBy } from '#/extensions/list';
import { GameState } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import { GameRepository } from '#/models/repository/game_repository';
import type { ErrorRef } from '#/models/responses/either_ref';
import { sendMissedEntries } from '#/modules/boardgame_module';
import { differences } from '#/modules/jobs/differences';
import { getGamesRemovingDuplicates } from '#/modules/jobs/duplicate_games';
import { loadGames } from '#/modules/jobs/load_games';
import { getRecentEdits } from '#/modules/recent_edits';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import { getItemRefChanges } from '#/services/item_ref_changes';

/** The entries of a BGG collection by game: one that is owned twice has two. */
type Entries = ReadonlyMap<number, readonly ItemRef[]>;

/** Gives the errors that kept games away. */
export async function importCollection(
  services: Services,
  items: readonly ItemRef[],
): Promise<readonly ErrorRef[]> {
  LogsModule.logWarnToSync(`Games in BGG: ${items.length}`);
  const entries: Entries = groupBy(items, ({ id }) => id);
  const known = await updateKnownGames(services, entries);
  return addGames(services, new Map([...entries].filter(([bggId]) => !known.has(bggId))));
}

/** Gives the BGG ids of the games that the log has. */
async function updateKnownGames(
  services: Services,
  entries: Entries,
): Promise<ReadonlySet<number | null>> {
  const edits = await getRecentEdits(services, 'games');
  const known = await services.repository.transaction(async tx => {
    const games = await getGamesRemovingDuplicates(tx);
    const changes = games.flatMap(game => {
      const items = entries.get(game.bggId ?? 0) ?? [];
      return differences(game, changesOf(game, items, edits.has(game.id)));
    });
    LogsModule.logWarnToSync(`Games in repository: ${games.length} - to change: ${changes.length}`);
    await tx.importService.updateGames(changes);
    return new Set(games.map(({ bggId }) => bggId));
  });
  sendMissedEntries(services).catch(LogsModule.logErrorToDataBase);
  return known;
}

function changesOf(
  game: GameRepository,
  entries: readonly ItemRef[],
  isEdited: boolean,
): Partial<GameRepository> {
  if (!GameState.hasBggId(game)) return isEdited ? {} : { visible: 1 };
  const item = entries.find(({ collid }) => collid === game.bggCollId) ?? entries[0];
  if (isEdited && (!item || item.collid === game.bggCollId)) return {};
  // A game that BGG never had did not leave it: it waits for its upload.
  if (!item) return game.bggCollId ? { visible: 0 } : {};
  if (isHalfUploaded(game, item)) return { visible: 1 };
  return {
    ...getItemRefChanges(game, item, null, false),
    ...(isEdited ? saidHere(game) : {}),
    copies: entries.length,
    visible: 1,
  };
}

/** Of a game that was edited before it was linked with its entry: what is newer than BGG's word. */
const saidHere = (game: GameRepository): Partial<GameRepository> => ({
  ...(isBlank(game, null, null)
    ? {}
    : { ...GameRepository.statusOf(game), wishlistpriority: game.wishlistpriority }),
  ...(game.myRating ? { myRating: game.myRating } : {}),
  ...(game.notes ? { notes: game.notes } : {}),
});

/**
 * A new entry on BGG starts without status, rating and notes. If no more was sent, because the page
 * was closed or the connection broke, it must not wipe out what the user chose here.
 */
export const isHalfUploaded = (game: GameRepository, item: ItemRef): boolean =>
  game.bggCollId !== item.collid &&
  isBlank(GameRepository.statusOf(item), item.rating, item.comment) &&
  !isBlank(game, game.myRating, game.notes);

const isBlank = (
  status: Parameters<typeof GameRepository.getSearchGameType>[0],
  rating: number | null,
  notes: string | null,
): boolean => GameRepository.getSearchGameType(status).length === 0 && !rating && !notes;

async function addGames(services: Services, entries: Entries): Promise<readonly ErrorRef[]> {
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
      const [itemRef, ...others] = entries.get(game.id ?? 0) ?? [];
      if (!itemRef) return [];
      const row = GameRepository.fromBoardGame(game, null, { itemRef });
      const changes = getItemRefChanges(row, itemRef, null, false);
      return [{ ...row, ...changes, copies: 1 + others.length }];
    });
    await repository.importService.addGames(rows);
    itemsDownloaded += games.length;
    show(rows.at(-1)?.name ?? '');
  });
}
