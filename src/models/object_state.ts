import type { ObjectType } from '#/models/enumerations';

/** A designer, artist or publisher. */
export type ObjectState = Readonly<{
  id: number | null;
  name: string;
  /** The BGG id. */
  objectId: number;
  objectType: ObjectType;
  favorite: boolean;
}>;
