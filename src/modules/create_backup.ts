import type { Services } from '#/modules/services';
import { type BackupType, findPictures, writeBackup } from '#/services/backup/backup_files';
import { noteCopies } from '#/sync/restored_changes';

/** Keeps a backup of the whole log on the device, and gives the file for the user to share. */
export async function createBackup(
  { repository, platform: { fileStore } }: Services,
  kind: BackupType,
): Promise<File> {
  await repository.transaction(tx => noteCopies(tx));
  const rows = await repository.backupService.getBackup();
  const pictures = kind === 'JSON' ? [] : await findPictures(rows, fileStore);
  const file = await writeBackup(rows, pictures, kind);
  await fileStore.write(file.name, file);
  return file;
}
