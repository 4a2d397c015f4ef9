import type { LinkPreference, MainAdType } from '#/models/enumerations';

/** The featured offer. */
export type MainAdState = Readonly<{
  uuid: string;
  hasRaffle: boolean;
  /** The offered game's BGG id. */
  bgggId: number | null;
  startDate: string | null;
  endDate: string | null;
  name: string;
  discount: string | null;
  caption: string | null;
  shop: string | null;
  image: string;
  /** The countries that the offer is meant for; none for all. */
  languages: readonly string[];
  price: number | null;
  url: string | null;
  onlyForTesting: boolean;
  typeAd: MainAdType;
  heightImage: number | null;
  linkPreference: LinkPreference;
}>;
