/*
 * Supplies one shop offer and one featured deal, and carries out what the user does with them.
 * `select` derives both from the store behind the same gate, the `showAds` switch and the
 * supported country, and `shownMainAd` filters the deal further by the preferences. The operations
 * report to analytics and change state through the store, so a view sees their effect with the
 * next `select`.
 */
import type { App } from '#/app/app';
import type { AdState } from '#/models/ad_state';
import { eachStatus } from '#/models/edit_collection';
import { MainAdState } from '#/models/main_ad_state';
import {
  sendAdClicked,
  sendMainAdClicked,
  sendMainAdClosed,
  sendMainAdPrinted,
  sendMainAdWishlist,
} from '#/modules/analytics';
import { BoardgameModule } from '#/modules/boardgame_module';
import { DownloadServerModule } from '#/modules/download_server_module';
import { AdsState } from '#/store/ads';
import type { AppState } from '#/store/app_state';
import { AddIdBlockForMainAdsPreferenceAction } from '#/store/preferences';
import { openSection } from '#/ui/main/open_section';

/** The priority of a wish if the user does not choose one. */
const LIKE_TO_HAVE = 3;

/**
 * The filter works on every read, so a newly blocked id or a change of `test` takes effect without
 * another download, while the deal itself stays in `ads`.
 */
function shownMainAd({ ads, preferences }: AppState): MainAdState | null {
  const { mainAd } = ads;
  const { test, idsBlockedForMainAds } = preferences;
  return mainAd && MainAdState.canShow(mainAd, test, idsBlockedForMainAds) ? mainAd : null;
}

export const AdViewModel = {
  /** Both values are null where there is nothing to offer. */
  select(state: AppState) {
    const { ads } = state;
    const isWanted = ads.showAds && AdsState.isStoreSupported(ads);
    // `countAds` ignores the gate: with ads switched off, both offers are null but the number of
    // loaded ads remains.
    return {
      ad: isWanted ? ads.adInDashboard : null,
      mainAd: isWanted ? shownMainAd(state) : null,
      countAds: ads.ads.length,
    };
  },

  operations(app: App) {
    const { platform, store, repository } = app;
    const { analytics } = platform;
    return {
      async loadFromServer() {
        // Read before the download, which may replace the deal: the report is about the one that
        // is already in the store.
        const mainAd = shownMainAd(store.getState());
        if (mainAd) sendMainAdPrinted(analytics, mainAd.uuid);
        await DownloadServerModule.loadFromServer(app, { observer: analytics });
      },
      countClick: ({ shop, name }: AdState) => sendAdClicked(analytics, shop, name),
      countMainClick: ({ uuid }: MainAdState) => sendMainAdClicked(analytics, uuid),
      showAll: () => openSection(app, 'SHOP'),
      async isInCollection({ bgggId }: MainAdState): Promise<boolean> {
        const row = bgggId ? await repository.gamesService.getGameByBGGId(bgggId) : null;
        return row?.visible === 1;
      },
      /** For good. */
      blockMainAd({ uuid }: MainAdState) {
        sendMainAdClosed(analytics, uuid);
        // The id goes into the preferences and not into `ads`, so the block still holds when a
        // later download brings the same deal again.
        store.dispatch(AddIdBlockForMainAdsPreferenceAction(uuid));
      },
      /** Tells whether the game is there now. */
      async addMainAdGameToWishlist({ uuid, bgggId }: MainAdState): Promise<boolean> {
        if (!bgggId) return false;
        sendMainAdWishlist(analytics, uuid);
        const wish = {
          ...eachStatus(status => status === 'wishlist'),
          wishlistpriority: LIKE_TO_HAVE,
        };
        return (await BoardgameModule.save(app, bgggId, wish)) !== null;
      },
    };
  },
};
