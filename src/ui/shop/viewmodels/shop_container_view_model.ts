/*
 * Supplies the shop with all loaded ads by price, whatever the `showAds` switch or the country,
 * and reports visits and clicks to analytics.
 */
import type { App } from '#/app/app';
import { AdState } from '#/models/ad_state';
import { sendAdClicked, sendAdsListed } from '#/modules/analytics';
import type { AppState } from '#/store/app_state';

export const ShopContainerViewModel = {
  select: ({ ads }: AppState) => ({ ads: AdState.sortByPrice(ads.ads) }),

  operations: ({ platform }: App) => ({
    countVisit: () => sendAdsListed(platform.analytics),
    countClick: ({ shop, name }: AdState) => sendAdClicked(platform.analytics, shop, name),
  }),
};
