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
