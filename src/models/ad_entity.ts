/** An offer of a partner store, as our server delivers it. */
export type AdEntity = Readonly<{
  bggId: number | null;
  discount: string | null;
  startDate: string | null;
  endDate: string | null;
  name: string;
  name_es: string | null;
  name_en: string | null;
  name_de: string | null;
  name_fr: string | null;
  shop: string;
  image: string;
  /** Country codes joined by ","; null for every country. */
  lang: string | null;
  salePrice: number | null;
  price: number;
  url: string;
  caption: string | null;
}>;

/** A featured offer, as our server delivers it. */
export type MainAdEntity = Readonly<{
  uuid: string;
  hasRaffle: boolean;
  bggId: number | null;
  description: string | null;
  startDate: string | null;
  endDate: string | null;
  name: string;
  editorial: string | null;
  caption: string | null;
  image: string;
  /** Country codes joined by ","; null for every country. */
  lang: string | null;
  price: number | null;
  url: string | null;
  onlyForTesting: boolean;
  typeAd: number | null;
  heightImage: number | null;
  linkPreference: number | null;
}>;
