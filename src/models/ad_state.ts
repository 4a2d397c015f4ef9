import { wholePart } from '#/extensions/double';
import type { AdRepository } from '#/models/repository/ad_repository';
import { readDate, readTexts } from '#/models/stored_values';

/** An offer of a partner store. */
export type AdState = Readonly<{
  /** The offered game's BGG id. */
  bgggId: number | null;
  discount: string | null;
  startDate: string | null;
  endDate: string | null;
  name: string;
  shop: string;
  image: string;
  /** The countries that the offer is meant for; none for all. */
  languages: readonly string[];
  salePrice: number | null;
  price: number | null;
  url: string;
  caption: string | null;
}>;

export const AdState = {
  fromRepository: (row: AdRepository): AdState => ({
    bgggId: row.bggId,
    discount: row.discount,
    startDate: readDate(row.startDate),
    endDate: readDate(row.endDate),
    name: row.name,
    shop: row.shop,
    image: row.image,
    languages: readTexts(row.lang),
    salePrice: row.salePrice,
    price: row.price || null,
    url: row.url,
    caption: row.caption,
  }),

  /** Today's price; null if the store does not tell it. */
  getPrice: ({ salePrice, price }: AdState): number | null => salePrice ?? price,

  /** In the store's own words, or by how much the price went down: "-25%". */
  getDiscount({ discount, salePrice, price }: AdState): string | null {
    if (discount) return discount;
    const percent = salePrice === null || !price ? 0 : wholePart(100 - (salePrice * 100) / price);
    return percent >= 1 ? `-${percent}%` : null;
  },

  /** The best price first, unknown ones last. */
  sortByPrice: (ads: readonly AdState[]): readonly AdState[] =>
    ads.toSorted(
      (a, b) => (AdState.getPrice(a) ?? Infinity) - (AdState.getPrice(b) ?? Infinity) || 0,
    ),
};
