import { getQuantityPlays } from '#/extensions/list';
import { GameState } from '#/models/game_state';
import type { PlayerRepository } from '#/models/repository/player_repository';
import type { Stored } from '#/models/repository/record';
import { getBGGUser } from '#/modules/bgg_user';
import { moveChosenPlayers } from '#/modules/chosen_players';
import { JobError, type JobResult, runJob } from '#/modules/jobs/job';
import { restorePictures } from '#/modules/jobs/restore_pictures';
import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';
import type { Backup, BackupList } from '#/services/backup/backup';
import { type BackupContent, readBackup } from '#/services/backup/backup_files';
import { inNewDatabase } from '#/services/database/shared_database';
import type { RepositoryService } from '#/services/repositories/repository_service';
import { storageErrorText } from '#/services/storage_error';
import { LoadingDashboardAction } from '#/store/dashboard';
import { ForgetCountsMiniAppsAction } from '#/store/mini_apps';
import { LastSyncDateAction } from '#/store/preferences';
import { together } from '#/store/together';
import { readKnownPlays, reviseRestoredChanges } from '#/sync/restored_changes';

/** Puts the content of a backup, of whatever kind, in the place of the whole log. */
export function performRestoreBackupLudorin(services: Services, file: Blob): Promise<JobResult> {
  const titles = {
    title: services.texts.text('notif_restore_backup_title'),
    completed: 'notif_download_completed_title',
    failed: 'notif_download_collection_error_title',
  } as const;
  return runJob(services, titles, async () => {
    services.progress.changeMustWait(true);
    const content = await replaceLog(services, file).finally(() =>
      services.progress.changeMustWait(false),
    );
    // Until the home page has been read anew, it would mix the old log with this one.
    services.store.dispatch(LoadingDashboardAction(true));
    const notes = [
      await restorePictures(services, content),
      describeLost(services, content.rows),
      remindOfBgg(services, content.rows),
    ];
    return notes.filter(Boolean).join('.\n');
  });
}

async function replaceLog(services: Services, file: Blob): Promise<BackupContent> {
  const { maintenanceService, pendingService } = services.repository;
  if (await maintenanceService.isDamaged()) {
    return inNewDatabase(() => readAndReplace(services, file));
  }
  await pendingService.addPending('restoreLog');
  try {
    return await readAndReplace(services, file);
  } catch (error) {
    // A full device may refuse this, too.
    await pendingService.deletePending('restoreLog').catch(() => {});
    throw error;
  }
}

async function readAndReplace(services: Services, file: Blob): Promise<BackupContent> {
  const content = await readBackup(file).catch(error => {
    throw new JobError('backup_unreadable', error);
  });
  const { playersService, maintenanceService } = services.repository;
  const before = await playersService.getPlayers();
  // The screens hear of it at once: the photos take longer, and old rows have other ids.
  await restoreRows(services, content).catch(error => {
    throw new JobError(storageErrorText(error) ?? 'backup_not_restored', error);
  });
  await maintenanceService.secureChanges().catch(LogsModule.logErrorToDataBase);
  correctSettings(services, before, await playersService.getPlayers());
  return content;
}

/**
 * Settings refer to players and results by ids, which have another meaning in the restored log. Players
 * chosen for comparisons are found again by name. Counters that belong to a play of the old log are dropped.
 */
function correctSettings(
  services: Services,
  before: readonly Stored<PlayerRepository>[],
  after: readonly Stored<PlayerRepository>[],
): void {
  moveChosenPlayers(services, id => {
    const name = before.find(player => player.id === id)?.name;
    return after.find(player => player.name === name)?.id ?? null;
  });
  services.store.dispatch(
    together(
      ForgetCountsMiniAppsAction(),
      // The daily refresh loads what a backup leaves out.
      LastSyncDateAction(null),
    ),
  );
}

/** Nothing could show a play without a game. */
function describeLost({ texts }: Services, { games, plays }: Backup): string | null {
  const known = new Set(games.map(({ id }) => id));
  const lost = getQuantityPlays(plays.filter(({ gameId }) => !known.has(gameId)));
  return lost > 0 ? texts.replaceText('plays_without_game_left_out', '%%PLAYS%%', lost) : null;
}

/** A new device knows no account. */
const remindOfBgg = (services: Services, { games, plays }: Backup): string | null =>
  !getBGGUser(services) &&
  (plays.some(({ bggPlayId }) => bggPlayId) || games.some(({ bggCollId }) => bggCollId))
    ? services.texts.text('bgg_not_connected')
    : null;

async function restoreRows(
  { repository, progress, texts }: Services,
  { rows, pictures }: BackupContent,
): Promise<void> {
  const showProgress = (list: BackupList, itemsDownloaded: number) => {
    if (list === 'games') {
      progress.changeMessages(texts.text('notif_download_info_image_title'), {
        subtitle: rows.games[itemsDownloaded - 1]?.name ?? '',
        itemsDownloaded,
        itemsForDownloading: rows.games.length,
      });
    } else if (list === 'plays') {
      progress.changeMessages(texts.text('notif_download_plays'), {
        itemsDownloaded,
        itemsForDownloading: rows.plays.length,
      });
    }
  };
  // Its code may have to come from the server, and no transaction stays open for so long.
  await repository.backupService.ready();
  await repository.transaction(async tx => {
    const before = await readKnownPlays(tx);
    await tx.backupService.restoreBackup(rows, showProgress);
    await tx.backupService.deleteStrays();
    await reviseRestoredChanges(tx, before);
    await noteDeletedGames(tx, rows);
    await tx.pendingService.deletePending('restoreLog');
    if (pictures) await tx.pendingService.addPending('restorePictures');
  });
}

/**
 * A backup of an older version does not say what was deleted. But a game of the user's own is hidden by
 * nothing else, and without a note of it the next import would show it again.
 */
async function noteDeletedGames(
  { bggNotesService }: RepositoryService,
  { games }: Backup,
): Promise<void> {
  const notes = await bggNotesService.getNotes('deletedGame');
  const noted = new Set(notes.map(({ entryId }) => entryId));
  for (const game of games) {
    if (game.visible || GameState.hasBggId(game) || noted.has(game.id)) continue;
    await bggNotesService.add('deletedGame', {}, { entryId: game.id });
  }
}
