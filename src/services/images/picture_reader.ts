import { LogsModule } from '#/platform/logs_module';
import type { Platform } from '#/platform/platform';
import type { FileService } from '#/services/file_service';

/** The addresses of a picture: each is a URL of BGG or the name of a stored file. */
export type Picture = Readonly<{ thumbnail: string | null; image: string | null }>;

const DOWNLOADS_AT_ONCE = 8;

/** Fetches what is to be drawn, from BGG or from the device. */
export class PictureReader {
  readonly #platform: Pick<Platform, 'createHttpClient'>;
  readonly #files: FileService;

  constructor(platform: Pick<Platform, 'createHttpClient'>, files: FileService) {
    this.#platform = platform;
    this.#files = files;
  }

  /** Covers that cannot be loaded are null. */
  async readCovers(games: readonly Picture[], large: boolean): Promise<(Blob | null)[]> {
    const covers: (Blob | null)[] = games.map(() => null);
    const failures: unknown[] = [];
    const queue = games.entries();
    const load = async () => {
      for (const [index, { thumbnail, image }] of queue) {
        const addresses = large ? [image, thumbnail] : [thumbnail, image];
        for (const address of new Set(addresses)) {
          if (covers[index] || !address) continue;
          covers[index] = await this.read(address).catch(error => {
            failures.push(error);
            return null;
          });
        }
      }
    };
    await Promise.all(Array.from({ length: DOWNLOADS_AT_ONCE }, load));
    // Offline they all fail alike: one report says enough.
    if (failures.length > 0) LogsModule.logErrorToDataBase(failures[0]);
    return covers;
  }

  async read(picture: string): Promise<Blob> {
    if (picture.startsWith('http')) return this.#platform.createHttpClient().picture(picture);
    const file = await this.#files.getFileOnAppDir(picture);
    if (!file) throw new Error('A stored picture is missing');
    return file;
  }
}
