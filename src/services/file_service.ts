import { type FileStore, fileNameOf } from '#/platform/file_store';
import { LogsModule } from '#/platform/logs_module';

export const isBackup = (name: string): boolean => /\.(json|zip|tar)$/i.test(name);

/** Finds the files of the application's folder by what their names say of them. */
export class FileService {
  readonly #files: FileStore;

  constructor(files: FileStore) {
    this.#files = files;
  }

  /** A picture that a row names. */
  getFileOnAppDir(picture: string): Promise<File | null> {
    return this.#files.read(fileNameOf(picture));
  }

  /** By the name that a row had for it. */
  async deleteImage(picture: string): Promise<void> {
    await this.#files.delete(fileNameOf(picture));
  }

  async copyToAppDirectory(file: Blob, name: string): Promise<File> {
    await this.#files.write(name, file);
    return new File([file], name, { type: file.type });
  }

  /** For a picture that is shared at once; the next one replaces it. */
  writeImage(png: Blob): Promise<File> {
    return this.copyToAppDirectory(png, 'image.png');
  }

  async getImages(): Promise<File[]> {
    return (await this.#files.list()).filter(({ name }) => name.includes('.jpg'));
  }

  getDownloadedImages = (): Promise<File[]> => this.#imagesNamed(/image_downloaded_/);

  getPlayImages = (): Promise<File[]> => this.#imagesNamed(/play_/);

  /** Pictures that were drawn to be shared: nothing shows them a second time. */
  getUnnecessaryImages = (): Promise<File[]> =>
    this.#imagesNamed(/ranking-player_|ranking-image_|^\d+ image\d+\./);

  deleteDownloadedImages = async (): Promise<number> =>
    this.#delete(await this.getDownloadedImages());

  deleteUnnecessaryImages = async (): Promise<number> =>
    this.#delete(await this.getUnnecessaryImages());

  /** All but the images that the user has saved, those that were drawn to be shared included. */
  async deleteImagesOfLog(): Promise<void> {
    const saved = new Set((await this.getDownloadedImages()).map(({ name }) => name));
    const files = await this.#files.list();
    await this.#delete(files.filter(({ name }) => !isBackup(name) && !saved.has(name)));
  }

  /** The newest first. */
  async getBackupFilesOnApp(): Promise<File[]> {
    const backups = (await this.#files.list()).filter(({ name }) => isBackup(name));
    return backups.sort((a, b) => b.lastModified - a.lastModified);
  }

  async #imagesNamed(name: RegExp): Promise<File[]> {
    return (await this.getImages()).filter(image => name.test(image.name));
  }

  /** Deletes what it can, and tells how many that were. */
  async #delete(files: readonly File[]): Promise<number> {
    let deleted = 0;
    for (const { name } of files) {
      try {
        await this.#files.delete(name);
        deleted += 1;
      } catch (error) {
        LogsModule.logErrorToDataBase(error);
      }
    }
    return deleted;
  }
}
