import { ObjectType } from '#/models/enumerations';
import type { ObjectRepository } from '#/models/repository/object_repository';

/** A designer, artist or publisher. */
export type ObjectState = Readonly<{
  id: number | null;
  name: string;
  /** The BGG id. */
  objectId: number;
  objectType: ObjectType;
  favorite: boolean;
}>;

export const ObjectState = {
  fromRepository: (row: ObjectRepository): ObjectState => ({
    ...row,
    objectType: ObjectType[row.objectType] ?? 'DESIGNER',
    favorite: row.favorite === 1,
  }),
};
