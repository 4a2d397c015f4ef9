import type { LinkPreference, MainAdLink, MainAdType } from '#/models/enumerations';
import type { MainAdRepository } from '#/models/repository/main_ad_repository';
import { readDate, readTexts } from '#/models/stored_values';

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

export const MainAdState = {
  fromRepository: (row: MainAdRepository): MainAdState => ({
    uuid: row.uuid,
    hasRaffle: row.hasRaffle === 1,
    bgggId: row.bggId,
    startDate: readDate(row.startDate),
    endDate: readDate(row.endDate),
    name: row.name,
    discount: row.description,
    caption: row.caption,
    shop: row.editorial,
    image: row.image,
    languages: readTexts(row.lang),
    price: row.price || null,
    url: row.url,
    onlyForTesting: row.onlyForTesting === 1,
    typeAd: row.typeAd === 0 ? 'BGG_AD' : 'OTHER',
    heightImage: row.heightImage,
    linkPreference: row.linkPreference === 0 ? 'BGG' : 'URL',
  }),

  /** `blocked` are the offers that the user dismissed. */
  canShow: (ad: MainAdState, test: boolean, blocked: readonly string[]): boolean =>
    !blocked.includes(ad.uuid) && (test || !ad.onlyForTesting),

  /** The destination of a tap on the offer. Fails if the offer has no usable address. */
  getMainAdLink({ linkPreference, bgggId, url }: MainAdState): MainAdLink {
    const isUsable = linkPreference === 'BGG' ? bgggId !== null : Boolean(url);
    return isUsable ? linkPreference : 'ERROR';
  },
};
