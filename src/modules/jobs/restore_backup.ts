import { JobError, type JobResult, runJob } from '#/modules/jobs/job';
import type { Services } from '#/modules/services';
import type { BackupList } from '#/services/backup/backup';
import { readBackup } from '#/services/backup/backup_files';
import { storageErrorText } from '#/services/storage_error';
import { LoadingDashboardAction } from '#/store/dashboard';

type Content = Awaited<ReturnType<typeof readBackup>>;

/** Puts the content of a backup, of whatever kind, in the place of the whole log. */
export function performRestoreBackupLudorin(services: Services, file: Blob): Promise<JobResult> {
  const titles = {
    title: services.texts.text('notif_download_bg_stats_title'),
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
    await restorePictures(services, content);
  });
}

async function replaceLog(services: Services, file: Blob): Promise<Content> {
  const content = await readBackup(file).catch(error => {
    throw new JobError('backup_unreadable', error);
  });
  // The screens hear of it at once: the photos take longer, and old rows have other ids.
  await restoreRows(services, content).catch(error => {
    throw new JobError(storageErrorText(error) ?? 'backup_not_restored', error);
  });
  return content;
}

function restoreRows(
  { repository, progress, texts }: Services,
  { rows, pictures }: Content,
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
  return repository.transaction(async ({ backupService, pendingService }) => {
    await backupService.restoreBackup(rows, showProgress);
    await backupService.deleteStrays();
    if (pictures.length > 0) await pendingService.addPending('restorePictures');
  });
}

/** After the rows: until they stand, a picture of the same name may belong to the old log. */
async function restorePictures(
  { platform, progress, repository, texts }: Services,
  content: Content,
): Promise<void> {
  const named = await repository.imagesService.getFileNames();
  const pictures = content.pictures.filter(({ name }) => named.has(name));
  const errors: unknown[] = [];
  for (const [index, { name, read }] of pictures.entries()) {
    progress.changeMessages(texts.text('restoring_images'), {
      itemsDownloaded: index + 1,
      itemsForDownloading: pictures.length,
    });
    await read()
      .then(picture => platform.fileStore.write(name, picture))
      .catch(error => errors.push(error));
  }
  await repository.pendingService.deletePending('restorePictures');
  if (errors.length > 0) throw new JobError('backup_without_pictures', errors[0]);
}
