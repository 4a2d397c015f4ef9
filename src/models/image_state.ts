import type { ImageType } from '#/models/enumerations';

/** A photo that the user added. */
export type ImageState = Readonly<{
  id: number | null;
  /** What the photo belongs to. */
  objectId: number;
  imageType: ImageType;
  /** The name of a file in the pictures folder. */
  image: string;
  date: string | null;
}>;
