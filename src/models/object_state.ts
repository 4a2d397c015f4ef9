/*
 * Turns a stored row into state: the stored number is a position in the list of object types, and
 * one outside the list gives DESIGNER. Only a stored 1 makes a favourite.
 */
import { ObjectType } from '#/models/enumerations';
import type { ObjectRepository } from '#/models/repository/object_repository';
import type { Stored } from '#/models/repository/record';

/** A designer, artist or publisher. */
export type ObjectState = Readonly<{
  id: number;
  name: string;
  /** The BGG id. */
  objectId: number;
  objectType: ObjectType;
  favorite: boolean;
}>;

export const ObjectState = {
  fromRepository: (row: Stored<ObjectRepository>): ObjectState => ({
    ...row,
    objectType: ObjectType[row.objectType] ?? 'DESIGNER',
    favorite: row.favorite === 1,
  }),
};
