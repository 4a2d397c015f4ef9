import * as v from 'valibot';
import { AdEntity, MainAdEntity } from '#/models/ad_entity';

const integer = v.pipe(v.number(), v.integer());
const text = v.optional(v.string(), '');

export const OffersContent = v.object({
  showAds: v.optional(v.boolean(), true),
  /** Codes of the countries that the partner stores deliver to. */
  countriesSupported: v.optional(v.array(v.string()), []),
  offers: v.optional(v.array(AdEntity), []),
  featured: v.optional(v.array(MainAdEntity), []),
});

export const RulesContent = v.object({
  /** Shows everything that has to do with assistants. */
  useAI: v.optional(v.boolean(), true),
  items: v.optional(
    v.array(
      v.object({
        bggId: integer,
        expansions: v.optional(v.array(integer), []),
        chat: v.array(v.object({ lang: text, url: text, description: text })),
      }),
    ),
    [],
  ),
});

/** What the owner of our server offers. Null is what could not be read just now. */
export type ServerContent = Readonly<v.InferOutput<typeof ServerContent>>;

export const ServerContent = v.object({
  /** The country that the user is in, "es". */
  country: v.nullable(v.string()),
  offers: v.nullable(OffersContent),
  rules: v.nullable(RulesContent),
});
