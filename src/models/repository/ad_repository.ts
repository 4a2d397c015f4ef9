/*
 * Defines the row of the Ad table and turns an ad entity into such a row, worded in one language.
 * The row type is derived from the column list, so a changed column changes the type as well.
 */
import type { AdEntity } from '#/models/ad_entity';
import { integer, optional, type RowOf, real, tableRecord, text } from '#/models/repository/record';

const ads = tableRecord('Ad', {
  id: optional(integer),
  bggId: optional(integer),
  discount: optional(text),
  startDate: optional(text),
  endDate: optional(text),
  name: text,
  shop: text,
  image: text,
  /** Country codes joined by ","; null for every country. */
  lang: optional(text),
  salePrice: optional(real),
  price: optional(real),
  url: text,
  visible: integer,
  caption: optional(text),
});

/** An offer of a partner store. */
export type AdRepository = RowOf<typeof ads>;

export const AdRepository = {
  ...ads,

  fromEntity(entity: AdEntity, lang: string): AdRepository {
    // Taken out so that the spread below carries no translated names, for which the table has no
    // columns.
    const { name_es, name_en, name_de, name_fr, ...ad } = entity;
    const names = new Map([
      ['es', name_es],
      ['en', name_en],
      ['de', name_de],
      ['fr', name_fr],
    ]);
    // A language outside the map, such as 'it', falls back to the entity's own name.
    return {
      ...ad,
      id: null,
      name: names.get(lang) ?? entity.name,
      // The column takes no null.
      price: ad.price ?? 0,
      visible: 1,
    };
  },
};
