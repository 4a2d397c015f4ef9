import { inTurn } from '#/async/in_turn';
import type { Services } from '#/modules/services';
import { fileNameOf } from '#/platform/file_store';
import { LogsModule } from '#/platform/logs_module';
import { tableChanges } from '#/services/database/table_changes';
import { isBackup } from '#/services/file_service';

/** Deletes what an earlier page left behind, and from now on every picture that loses its last row. */
export async function keepFilesTidy(services: Services): Promise<void> {
  let seen = '';
  const look = () => {
    const state = tableChanges.stateOf(['Pending']);
    if (state === seen) return;
    seen = state;
    deleteForgottenFiles(services).catch(LogsModule.logErrorToDataBase);
  };
  tableChanges.subscribe(look);
  look();
  await services.platform.fileStore.deleteDrafts().catch(LogsModule.logErrorToDataBase);
}

/** The pictures that deleted or changed rows named, unless another row still does. */
export const deleteForgottenFiles = ({ repository, files }: Services): Promise<void> =>
  inTurn('forgotten files', async () => {
    const { pendingService, imagesService } = repository;
    const forgotten = await pendingService.getPending('deleteFile');
    if (forgotten.length === 0) return;
    const named = await imagesService.getFileNames();
    for (const picture of forgotten) {
      // A restored row may name anything as its picture, the user's backups included.
      if (named.has(fileNameOf(picture)) || isBackup(picture)) continue;
      // If one file cannot be deleted, the others still are.
      await files.deleteImage(picture).catch(LogsModule.logErrorToDataBase);
    }
    await pendingService.deletePending('deleteFile', forgotten);
  });
