import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

/** A photo of a play. */
export type ImageRepository = RowOf<typeof ImageRepository>;

export const ImageRepository = tableRecord('Image', {
  id: optional(integer),
  /** The play, for the type "play". */
  objectId: integer,
  imageType: text,
  /** The name of a file in the pictures folder. */
  image: text,
  date: text,
});
