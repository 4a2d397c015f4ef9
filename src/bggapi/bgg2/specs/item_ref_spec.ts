/*
 * Decodes one entry of a user's collection. The ids and the subtype are attributes of the entry,
 * the names and images are texts of inner elements, and the marks such as owned sit on a status
 * element. Missing ratings, averages and ranks become 0 here, not null.
 */
import {
  readAtributeBoolByNumber,
  readAtributeString,
  readDoubleValue,
  readElement,
  readInt,
  readIntAttribute,
  readRankBoardgame,
  readString,
  type XmlObjectSpec,
} from '#/bggapi/bgg2/spec';
import { eachStatus } from '#/models/edit_collection';
import type { ItemRef } from '#/models/item_ref';

/**
 * An entry without status raises an error: read as "not owned", it would make the next import
 * hide the user's game.
 */
export const ItemRefSpec: XmlObjectSpec<ItemRef> = {
  decode: item => {
    const status = readElement(item, 'status');
    if (!status) throw new Error('A collection entry without status');
    // Only the attribute value 1 counts as set; a missing mark reads as false. That is why the
    // status element itself must exist.
    const flag = (name: string) => readAtributeBoolByNumber(status, name);
    return {
      id: readIntAttribute(item, 'objectid') ?? 0,
      collid: readIntAttribute(item, 'collid') ?? 0,
      type: readAtributeString(item, 'subtype') ?? 'boardgame',
      yearPublished: readInt(item, 'yearpublished') ?? 1970,
      name: readString(item, 'name'),
      image: readString(item, 'image'),
      thumbnail: readString(item, 'thumbnail'),
      ...eachStatus(flag),
      wishlistpriority: readIntAttribute(status, 'wishlistpriority') ?? 3,
      average: readDoubleValue(item, 'average') ?? 0,
      rankBoardgame: readRankBoardgame(item) ?? 0,
      comment: readString(item, 'comment'),
      rating: readDoubleValue(item, 'rating') ?? 0,
      lastmodified: readAtributeString(status, 'lastmodified') ?? '',
    };
  },
};
