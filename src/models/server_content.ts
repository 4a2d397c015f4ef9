import * as v from 'valibot';
import { AdEntity, MainAdEntity } from '#/models/ad_entity';
import { InfoPublisher } from '#/models/info_publisher';
import { FestForOdinCard } from '#/models/miniapps/fest_for_odin_card';
import { GrandAustriaHotelCard } from '#/models/miniapps/grand_austria_hotel_card';
import { webAddress } from '#/models/web_address';

const integer = v.pipe(v.number(), v.integer());
const text = v.optional(v.string(), '');

const OffersContent = v.object({
  showAds: v.optional(v.boolean(), true),
  /** Codes of the countries that the partner stores deliver to. */
  countriesSupported: v.optional(v.array(v.string()), []),
  offers: v.optional(v.array(AdEntity), []),
  featured: v.optional(v.array(MainAdEntity), []),
});

const RulesContent = v.object({
  /** Shows everything that has to do with assistants. */
  useAI: v.optional(v.boolean(), true),
  items: v.optional(
    v.array(
      v.object({
        bggId: integer,
        expansions: v.optional(v.array(integer), []),
        chat: v.array(v.object({ lang: text, url: webAddress, description: text })),
      }),
    ),
    [],
  ),
});

const odinCards = v.optional(v.nullable(v.array(FestForOdinCard)), []);
const austriaCards = v.optional(v.nullable(v.array(GrandAustriaHotelCard)), []);

/**
 * The content of the server's owner, by the names of the files. The schema has a default for each missing
 * file; null stands for one that could not be read.
 */
export const contentFiles = {
  offers: v.optional(v.nullable(OffersContent), {}),
  rules: v.optional(v.nullable(RulesContent), {}),
  publishers: v.optional(v.nullable(v.array(InfoPublisher)), []),
  odin_cards_en: odinCards,
  odin_cards_es: odinCards,
  grand_hotel_austria_cards_en: austriaCards,
  grand_hotel_austria_cards_es: austriaCards,
};

export type ServerContent = Readonly<v.InferOutput<typeof ServerContent>>;

export const ServerContent = v.object({
  /** The country that the user is in, "es". */
  country: v.nullable(v.string()),
  /** The sites that were asked for it. */
  countryServices: v.optional(v.array(v.string()), []),
  ...contentFiles,
});
