import { LogsModule } from '#/platform/logs_module';
import type { Platform } from '#/platform/platform';

/** Saves pictures of BGG on the device, under names that start with `prefix`. */
export class DownloadService {
  readonly #platform: Pick<Platform, 'createHttpClient' | 'fileStore'>;
  readonly #prefix: string;

  constructor(platform: Pick<Platform, 'createHttpClient' | 'fileStore'>, prefix: string) {
    this.#platform = platform;
    this.#prefix = prefix;
  }

  /** null when there is no such picture or no room for it. */
  async downloadUrl(address: string): Promise<File | null> {
    try {
      const picture = await this.#platform.createHttpClient().picture(address);
      const file = new File([picture], `${this.#prefix}${Date.now()}.jpg`, { type: picture.type });
      await this.#platform.fileStore.write(file.name, file);
      return file;
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      return null;
    }
  }
}
