import { integer, optional, type RowOf, real, tableRecord, text } from '#/models/repository/record';

/** A featured offer. */
export type MainAdRepository = RowOf<typeof MainAdRepository>;

export const MainAdRepository = tableRecord('MainAd', {
  id: optional(integer),
  uuid: text,
  hasRaffle: integer,
  bggId: optional(integer),
  description: optional(text),
  startDate: optional(text),
  endDate: optional(text),
  name: text,
  editorial: optional(text),
  caption: optional(text),
  image: text,
  /** Country codes joined by ","; null for every country. */
  lang: optional(text),
  price: optional(real),
  url: optional(text),
  onlyForTesting: integer,
  /** 0 is `BGG_AD`, anything else `OTHER`. */
  typeAd: integer,
  heightImage: optional(integer),
  /** 0 is `BGG`, anything else `URL`. */
  linkPreference: integer,
});
