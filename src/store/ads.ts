import { createAction } from '@reduxjs/toolkit';
import type { AdState } from '#/models/ad_state';
import type { InfoPublisher } from '#/models/info_publisher';
import type { MainAdState } from '#/models/main_ad_state';
import { sliceReducer } from '#/store/slice_reducer';

/** What partners show here: the offers of stores, and publishers with their games. */
export type AdsState = Readonly<{
  /** The first six are saved. */
  showAds: boolean;
  countriesSupported: readonly string[];
  lastAdsSyncDate: string | null;
  /** The user's country, not a language. */
  currentLang: string | null;
  /** The sites that our server asks for it. */
  countryServices: readonly string[];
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

export const LoadAdsAction = createAction<readonly AdState[]>('LoadAdsAction');
export const LoadAdInDashboardAction = createAction<AdState | null>('LoadAdInDashboardAction');
export const LoadMainAdInDashboardAction = createAction<MainAdState | null>(
  'LoadMainAdInDashboardAction',
);
export const LoadCurrentLangAction = createAction<string>('LoadCurrentLangAction');
export const LastAdsSyncDateAction = createAction<string>('LastAdsSyncDateAction');
export const LoadShowAdsAction = createAction<boolean>('LoadShowAdsAction');
export const LoadCountriesSupportedAction = createAction<readonly string[]>(
  'LoadCountriesSupportedAction',
);
export const LoadCountryServicesAction = createAction<readonly string[]>(
  'LoadCountryServicesAction',
);
export const LoadInfoPublishersAction = createAction<readonly InfoPublisher[]>(
  'LoadInfoPublishersAction',
);

export const adsStateReducer = sliceReducer(AdsState.init, slice =>
  slice
    .set(LoadAdsAction, 'ads')
    .set(LoadAdInDashboardAction, 'adInDashboard')
    .set(LoadMainAdInDashboardAction, 'mainAd')
    .set(LoadCurrentLangAction, 'currentLang')
    .set(LastAdsSyncDateAction, 'lastAdsSyncDate')
    .set(LoadShowAdsAction, 'showAds')
    .set(LoadCountriesSupportedAction, 'countriesSupported')
    .set(LoadCountryServicesAction, 'countryServices')
    .set(LoadInfoPublishersAction, 'infoPublishers'),
);
