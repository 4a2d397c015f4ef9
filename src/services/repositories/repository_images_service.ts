import { ImageRepository } from '#/models/repository/image_repository';
import type { Stored } from '#/models/repository/record';
import { fileNameOf } from '#/platform/file_store';
import { Table } from '#/services/database/database_table';
import { getPictures } from '#/services/database/references';
import { DatabaseService } from '#/services/repositories/database_service';

/** The photos of plays, and which files any row names as its picture. */
export class RepositoryImagesService extends DatabaseService {
  readonly #images = new Table(this, ImageRepository);

  getImagesByPlay(playId: number): Promise<Stored<ImageRepository>[]> {
    return this.getImagesByPlayIds([playId]);
  }

  getImagesByPlayIds(playIds: readonly number[]): Promise<Stored<ImageRepository>[]> {
    return this.#images.all(
      "WHERE imageType = 'play' AND objectId IN (SELECT value FROM json_each(?)) ORDER BY id",
      [playIds],
    );
  }

  /** Old rows hold the whole path that a file once had; these are the bare names. */
  async getFileNames(): Promise<ReadonlySet<string>> {
    return new Set((await getPictures(this.database)).map(fileNameOf));
  }

  addImage(image: ImageRepository): Promise<number> {
    return this.#images.insert(image);
  }

  deleteImageById(id: number): Promise<number> {
    return this.#images.delete(id);
  }

  deleteAll(): Promise<number> {
    return this.#images.deleteAll();
  }
}
