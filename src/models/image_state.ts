import type { ImageType } from '#/models/enumerations';
import type { ImageRepository } from '#/models/repository/image_repository';
import type { Stored } from '#/models/repository/record';
import { readDate } from '#/models/stored_values';

/** A photo that the user added. */
export type ImageState = Readonly<{
  id: number;
  /** The id of the play. */
  objectId: number;
  imageType: ImageType;
  /** The name of a file in the pictures folder. */
  image: string;
  date: string | null;
}>;

export const ImageState = {
  fromRepository: (row: Stored<ImageRepository>): ImageState => ({
    ...row,
    imageType: 'PLAY',
    date: readDate(row.date),
  }),
};
