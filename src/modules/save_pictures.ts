import type { Services } from '#/modules/services';
import { LogsModule } from '#/platform/logs_module';

/**
 * For new pictures and the rows that name them. `save` writes both, and tells whether the rows are there. If
 * not, the files go again, as nobody would ever see or delete them.
 */
export async function savePictures(
  { files }: Pick<Services, 'files'>,
  save: (write: (picture: Blob, name: string) => Promise<void>) => Promise<boolean>,
): Promise<void> {
  const names: string[] = [];
  let areNamed = false;
  try {
    areNamed = await save(async (picture, name) => {
      await files.copyToAppDirectory(picture, name);
      names.push(name);
    });
  } finally {
    if (!areNamed) {
      for (const name of names) await files.deleteImage(name).catch(LogsModule.logErrorToDataBase);
    }
  }
}
