import type { Store } from '@reduxjs/toolkit';
import * as v from 'valibot';
import { sendAdPrinted } from '#/extensions/analytics';
import { addDays, now } from '#/extensions/date_time';
import { getDateTime } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { AdState } from '#/models/ad_state';
import { MainAdState } from '#/models/main_ad_state';
import { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { ServerContent } from '#/models/server_content';
import type { Analytics } from '#/platform/analytics';
import type { Platform } from '#/platform/platform';
import { RepositoryAdsService } from '#/services/repository_ads_service';
import { RepositoryRulesService } from '#/services/repository_rules_service';
import {
  LastAdsSyncDateAction,
  LoadAdInDashboardAction,
  LoadAdsAction,
  LoadCountriesSupportedAction,
  LoadCurrentLangAction,
  LoadMainAdInDashboardAction,
  LoadShowAdsAction,
} from '#/store/ads';
import type { AppState } from '#/store/app_state';
import { LoadRulesAction, LoadUserAIRulesAction } from '#/store/rules';

type Needs = Readonly<{
  store: Store<AppState>;
  platform: Pick<Platform, 'serverContent'>;
  texts: BoardGamesLocalizations;
}>;

export type DownloadServerInfo = Readonly<{
  ads: readonly AdState[];
  mainAd: MainAdState | null;
  rules: readonly RulesChatAIState[];
}>;

/** The offers of partner stores and the links to rules chats. */
export const DownloadServerModule = {
  /** Asks the server once a day, or at once with `force`, and shows what the log holds then. */
  async loadFromServer(
    needs: Needs,
    { force = false, observer = null }: { force?: boolean; observer?: Analytics | null } = {},
  ): Promise<DownloadServerInfo> {
    const { store } = needs;
    if (force || isOld(store.getState().ads.lastAdsSyncDate)) await refresh(needs);
    return {
      ads: await showAds(store, observer),
      mainAd: await showMainAd(store),
      rules: await showRules(store),
    };
  },
};

function isOld(lastSyncDate: string | null): boolean {
  const date = lastSyncDate && getDateTime(lastSyncDate);
  return !date || date < addDays(now(), -1);
}

async function refresh({ store, platform, texts }: Needs): Promise<void> {
  const { country, offers, rules } = await download(platform);
  if (country) store.dispatch(LoadCurrentLangAction(country));
  if (offers) await updateAds(store, offers, texts.lang);
  if (rules) await updateRules(store, rules);
  if (offers && rules) store.dispatch(LastAdsSyncDateAction(now()));
}

/** Being offline is no error: the next call may have more luck. */
async function download({ serverContent }: Needs['platform']): Promise<ServerContent> {
  try {
    return v.parse(ServerContent, await serverContent.load());
  } catch (error) {
    console.warn('==> Problems downloading ads', error);
    return { country: null, offers: null, rules: null };
  }
}

async function updateAds(
  store: Store<AppState>,
  content: NonNullable<ServerContent['offers']>,
  lang: string,
): Promise<void> {
  const country = store.getState().ads.currentLang;
  await new RepositoryAdsService().transaction(async tx => {
    await tx.deleteAllAds();
    await tx.addAds(content.offers, lang, country);
    await tx.deleteAllMainAds();
    await tx.addMainAds(content.featured, country);
  });
  store.dispatch(LoadShowAdsAction(content.showAds));
  store.dispatch(LoadCountriesSupportedAction(content.countriesSupported));
}

async function updateRules(
  store: Store<AppState>,
  { useAI, items }: NonNullable<ServerContent['rules']>,
): Promise<void> {
  if (useAI) {
    await new RepositoryRulesService().transaction(async tx => {
      await tx.deleteAllRules();
      await tx.addRules({ items: items.map(item => ({ ...item, id: null })) });
    });
  }
  store.dispatch(LoadUserAIRulesAction(useAI));
}

async function showAds(
  store: Store<AppState>,
  observer: Analytics | null,
): Promise<readonly AdState[]> {
  const rows = await new RepositoryAdsService().getAds(store.getState().ads.currentLang);
  const ads = rows.map(AdState.fromRepository);
  const shown = ads[Math.floor(Math.random() * ads.length)] ?? null;
  if (shown && observer) sendAdPrinted(observer, shown.shop, shown.name);
  store.dispatch(LoadAdsAction(ads));
  store.dispatch(LoadAdInDashboardAction(shown));
  return ads;
}

/** One that is limited in time goes first. */
async function showMainAd(store: Store<AppState>): Promise<MainAdState | null> {
  const rows = await new RepositoryAdsService().getMainAds(store.getState().ads.currentLang);
  const mainAds = rows.map(MainAdState.fromRepository);
  const mainAd = mainAds.find(ad => ad.startDate && ad.endDate) ?? mainAds[0] ?? null;
  store.dispatch(LoadMainAdInDashboardAction(mainAd));
  return mainAd;
}

async function showRules(store: Store<AppState>): Promise<readonly RulesChatAIState[]> {
  if (!store.getState().rules.useAI) return [];
  const rows = await new RepositoryRulesService().getRules();
  const rules = rows.map(RulesChatAIState.fromRepository);
  store.dispatch(LoadRulesAction(rules));
  return rules;
}
