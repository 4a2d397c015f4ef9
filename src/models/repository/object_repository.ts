import type { BoardGameObject } from '#/models/bgg_board_game/board_game';
import { ObjectType } from '#/models/enumerations';
import { integer, optional, type RowOf, tableRecord, text } from '#/models/repository/record';

const objects = tableRecord('Object', {
  id: optional(integer),
  name: text,
  /** The BGG id, unique only together with the type. */
  objectId: integer,
  /** Index of `ObjectType`. */
  objectType: integer,
  favorite: integer,
});

/** A designer, artist or publisher of the user's games. */
export type ObjectRepository = RowOf<typeof objects>;

export const ObjectRepository = {
  ...objects,

  fromBoardGameObject: (object: BoardGameObject, type: ObjectType): ObjectRepository => ({
    id: null,
    name: object.name,
    objectId: object.objectId,
    objectType: ObjectType.indexOf(type),
    favorite: 0,
  }),
};
