import * as v from 'valibot';
import { pictureAddress, webAddressOrNone } from '#/models/web_address';

const text = v.nullish(v.string(), null);
const integer = v.nullish(v.pipe(v.number(), v.integer()), null);
const price = v.nullish(v.number(), null);
/** Compared with today as text, so nothing else will do. */
const day = v.nullish(
  v.pipe(v.string(), v.regex(/^\d{4}-\d\d-\d\d$/, 'Expected yyyy-MM-dd')),
  null,
);

/** An offer of a partner store, as our server delivers it. */
export type AdEntity = Readonly<v.InferOutput<typeof AdEntity>>;

export const AdEntity = v.object({
  bggId: integer,
  discount: text,
  startDate: day,
  endDate: day,
  name: v.string(),
  name_es: text,
  name_en: text,
  name_de: text,
  name_fr: text,
  shop: v.string(),
  image: pictureAddress,
  /** Country codes joined by ","; null for every country. */
  lang: text,
  salePrice: price,
  price,
  url: webAddressOrNone,
  caption: text,
});

/** A featured offer, as our server delivers it. */
export type MainAdEntity = Readonly<v.InferOutput<typeof MainAdEntity>>;

export const MainAdEntity = v.object({
  /** Remembered of offers that the user dismissed. */
  uuid: v.string(),
  hasRaffle: v.optional(v.boolean(), false),
  bggId: integer,
  description: text,
  startDate: day,
  endDate: day,
  name: v.string(),
  editorial: text,
  caption: text,
  image: pictureAddress,
  /** Country codes joined by ","; null for every country. */
  lang: text,
  price,
  url: v.nullish(webAddressOrNone, null),
  onlyForTesting: v.optional(v.boolean(), false),
  typeAd: integer,
  heightImage: integer,
  linkPreference: integer,
});
