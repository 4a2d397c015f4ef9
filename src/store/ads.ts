import type { AdState } from '#/models/ad_state';
import type { InfoPublisher } from '#/models/info_publisher';
import type { MainAdState } from '#/models/main_ad_state';
import { defineSlice } from '#/store/define_slice';

/** Content of partners: the offers of stores, and publishers with their games. */
export type AdsState = Readonly<{
  /** The first six are saved. */
  showAds: boolean;
  countriesSupported: readonly string[];
  lastAdsSyncDate: string | null;
  /** The user's country, not a language. */
  currentLang: string | null;
  /** The sites that our server asks for it. */
  countryServices: readonly string[];
  /** Those that were named when the user agreed. */
  agreedCountryServices: readonly string[];
  infoPublishers: readonly InfoPublisher[];
  ads: readonly AdState[];
  adInDashboard: AdState | null;
  mainAd: MainAdState | null;
}>;

export const AdsState = {
  init: (): AdsState => ({
    showAds: true,
    countriesSupported: [],
    lastAdsSyncDate: null,
    currentLang: null,
    countryServices: [],
    agreedCountryServices: [],
    infoPublishers: [],
    ads: [],
    adInDashboard: null,
    mainAd: null,
  }),

  /** The countries are known at once, the offers only when they have been read. */
  hasShop: ({ ads, countriesSupported }: AdsState): boolean =>
    ads.length > 0 || countriesSupported.length > 0,

  /** An unknown country is given the benefit of the doubt. */
  isStoreSupported: ({ currentLang, countriesSupported }: AdsState): boolean =>
    currentLang === null ||
    countriesSupported.some(country => country.toLowerCase() === currentLang.toLowerCase()),
};

const slice = defineSlice(AdsState.init);

export const LoadAdsAction = slice.set('LoadAdsAction', 'ads');
export const LoadAdInDashboardAction = slice.set('LoadAdInDashboardAction', 'adInDashboard');
export const LoadMainAdInDashboardAction = slice.set('LoadMainAdInDashboardAction', 'mainAd');
export const LoadCurrentLangAction = slice.set('LoadCurrentLangAction', 'currentLang');
export const LastAdsSyncDateAction = slice.set('LastAdsSyncDateAction', 'lastAdsSyncDate');
export const LoadShowAdsAction = slice.set('LoadShowAdsAction', 'showAds');
export const LoadCountriesSupportedAction = slice.set(
  'LoadCountriesSupportedAction',
  'countriesSupported',
);
export const LoadCountryServicesAction = slice.set('LoadCountryServicesAction', 'countryServices');
export const AgreedCountryServicesAction = slice.set(
  'AgreedCountryServicesAction',
  'agreedCountryServices',
);
export const LoadInfoPublishersAction = slice.set('LoadInfoPublishersAction', 'infoPublishers');

export const adsStateReducer = slice.reducer;
