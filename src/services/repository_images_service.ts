/*
 * Reads, adds and deletes image rows through one table. Asking for the images of one play passes a
 * list of one to the query for several plays, so the filter and the order by id exist once.
 */
import { ImageRepository } from '#/models/repository/image_repository';
import type { Stored } from '#/models/repository/record';
import { DatabaseService } from '#/services/database_service';
import { Table } from '#/services/database_table';

/** The photos of plays. Their files are in the pictures folder. */
export class RepositoryImagesService extends DatabaseService {
  readonly #images = new Table(this, ImageRepository);

  getImages(): Promise<Stored<ImageRepository>[]> {
    return this.#images.all('ORDER BY id');
  }

  getImagesByPlay(playId: number): Promise<Stored<ImageRepository>[]> {
    return this.getImagesByPlayIds([playId]);
  }

  getImagesByPlayIds(playIds: readonly number[]): Promise<Stored<ImageRepository>[]> {
    // The ids are bound together as one JSON array, so the SQL stays the same for any number of
    // them and an empty list finds nothing.
    return this.#images.all(
      "WHERE imageType = 'play' AND objectId IN (SELECT value FROM json_each(?)) ORDER BY id",
      [playIds],
    );
  }

  addImage(image: ImageRepository): Promise<number> {
    return this.#images.insert(image);
  }

  deleteImageById(id: number): Promise<number> {
    return this.#images.delete(id);
  }
}
