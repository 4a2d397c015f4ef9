/*
 * Keeps the offers, rules and publishers of the server in the log and the store, and shows them
 * from there. loadFromServer first refreshes if a day has passed, then reads everything back from
 * the database, so the same path serves a fresh answer, an old one and a device that is offline.
 * The country passes through the store as currentLang: refresh sets it before the offers are
 * written, and the show functions read it again to select the rows.
 */
import * as v from 'valibot';
import { inTurn } from '#/async/in_turn';
import { now } from '#/extensions/date_time';
import { isDue } from '#/extensions/string';
import { AdState } from '#/models/ad_state';
import { MainAdState } from '#/models/main_ad_state';
import { RulesChatAIState } from '#/models/rules_chat_ai_state';
import { ServerContent } from '#/models/server_content';
import { sendAdPrinted } from '#/modules/analytics';
import { keepCards } from '#/modules/cards';
import type { Services } from '#/modules/services';
import type { Analytics } from '#/platform/analytics';
import { LogsModule } from '#/platform/logs_module';
import {
  LastAdsSyncDateAction,
  LoadAdInDashboardAction,
  LoadAdsAction,
  LoadCountriesSupportedAction,
  LoadCountryServicesAction,
  LoadCurrentLangAction,
  LoadInfoPublishersAction,
  LoadMainAdInDashboardAction,
  LoadShowAdsAction,
} from '#/store/ads';
import { LoadRulesAction, LoadUserAIRulesAction } from '#/store/rules';

type DownloadServerInfo = Readonly<{
  ads: readonly AdState[];
  mainAd: MainAdState | null;
  rules: readonly RulesChatAIState[];
}>;

/** Loads the content of the server's owner: offers, links to rules chats, publishers and cards. */
export const DownloadServerModule = {
  /** Asks the server once a day, or at once with `force`, and shows what the log holds then. */
  async loadFromServer(
    services: Services,
    { force = false, observer = null }: { force?: boolean; observer?: Analytics | null } = {},
  ): Promise<DownloadServerInfo> {
    // Several parts of the first screen may want it at once.
    await inTurn('server content', async () => {
      // Read inside the turn and not before it: a caller that had to wait sees the date stored by
      // the one ahead and does not ask again.
      const { lastAdsSyncDate } = services.store.getState().ads;
      if (!force && !isDue(lastAdsSyncDate)) return;
      // On a full device, users would take it for their own change that was not saved.
      await refresh(services).catch(LogsModule.logErrorToDataBase);
    });
    // Reached after a failed refresh too, which then shows what was stored earlier. The three run
    // one after the other.
    return {
      ads: await showAds(services, observer),
      mainAd: await showMainAd(services),
      rules: await showRules(services),
    };
  },
};

async function refresh(services: Services): Promise<void> {
  const { store } = services;
  const content = await download(services);
  if (!content) return;
  const { country, countryServices, offers, rules, publishers, ...cards } = content;
  store.dispatch(LoadCountryServicesAction(countryServices));
  const { agreedCountryServices } = store.getState().ads;
  // The country stays unused while the server names services for finding it out and the user has
  // agreed to none of them. One agreed service is enough; with an empty list there is nothing to
  // agree to.
  const isSecret =
    countryServices.length > 0 &&
    !countryServices.some(service => agreedCountryServices.includes(service));
  // Has to come before updateAds, which takes the country from the store. If the answer has no
  // country and nothing is secret, the last known one stays.
  if (country || isSecret) store.dispatch(LoadCurrentLangAction(isSecret ? null : country));
  if (offers) await updateAds(services, isSecret ? forEveryCountry(offers) : offers);
  if (rules) await updateRules(services, rules);
  if (publishers) store.dispatch(LoadInfoPublishersAction(publishers));
  await keepCards(services, cards);
  // A file that could not be read may be repaired soon.
  const files = [offers, rules, publishers, ...Object.values(cards)];
  // Null marks a file that could not be read. The other files are stored by now, but the date
  // stays as it was, so the next call asks again if it was due. An error in one of the steps above
  // has the same effect, because this is the last one.
  if (!files.includes(null)) store.dispatch(LastAdsSyncDateAction(now()));
}

/** Being offline is no error: the next call may have more luck. */
async function download({ platform, store }: Services): Promise<ServerContent | null> {
  // A failed request and an answer that does not fit the schema both throw in here and end as
  // null, so refresh returns before it has changed anything.
  try {
    const { agreedCountryServices } = store.getState().ads;
    return v.parse(ServerContent, await platform.serverContent.load(agreedCountryServices));
  } catch (error) {
    console.warn('==> Problems downloading ads', error);
    return null;
  }
}

type Offers = NonNullable<ServerContent['offers']>;

/**
 * Keeps only what is not tied to a country. The other fields, such as the supported countries,
 * pass unchanged.
 */
const forEveryCountry = (content: Offers): Offers => ({
  ...content,
  offers: content.offers.filter(({ lang }) => !lang),
  featured: content.featured.filter(({ lang }) => !lang),
});

async function updateAds({ store, repository, texts }: Services, content: Offers): Promise<void> {
  const country = store.getState().ads.currentLang;
  // Old offers go and new ones come in one transaction: if adding fails, the old ones remain
  // instead of none. The store is told only after it has succeeded.
  await repository.transaction(async ({ adsService }) => {
    await adsService.deleteAllAds();
    await adsService.addAds(content.offers, texts.text('lang'), country);
    await adsService.deleteAllMainAds();
    await adsService.addMainAds(content.featured, country);
  });
  store.dispatch(LoadShowAdsAction(content.showAds));
  store.dispatch(LoadCountriesSupportedAction(content.countriesSupported));
}

async function updateRules(
  { store, repository }: Services,
  { useAI, items }: NonNullable<ServerContent['rules']>,
): Promise<void> {
  // With useAI off the stored rules are left alone, and showRules returns an empty list without
  // reading them.
  if (useAI) {
    await repository.transaction(async ({ rulesService }) => {
      await rulesService.deleteAllRules();
      await rulesService.addRules({ items: items.map(item => ({ ...item, id: null })) });
    });
  }
  // Comes after the rows are written, so the flag is not switched on for rules that failed to be
  // stored.
  store.dispatch(LoadUserAIRulesAction(useAI));
}

async function showAds(
  { store, repository }: Services,
  observer: Analytics | null,
): Promise<readonly AdState[]> {
  const rows = await repository.adsService.getAds(store.getState().ads.currentLang);
  const ads = rows.map(AdState.fromRepository);
  store.dispatch(LoadAdsAction(ads));
  // Only the home page itself asks for another one: it must not change under the finger.
  const { adInDashboard } = store.getState().ads;
  // The offers are new objects after each read, so the one on display is recognised by its url. If
  // it has been withdrawn, nothing is found and another one is drawn.
  const shown = observer ? null : ads.find(({ url }) => url === adInDashboard?.url);
  // Math.random stays below 1, so the index stays within the list: 0.7 with three offers gives 2.1
  // and thus index 2. An empty list gives index 0, where nothing is, and so null.
  const next = shown ?? ads[Math.floor(Math.random() * ads.length)] ?? null;
  // With an observer the offer has just been drawn, so each draw is reported once, even if the
  // same offer comes up again.
  if (next && observer) sendAdPrinted(observer, next.shop, next.name);
  store.dispatch(LoadAdInDashboardAction(next));
  return ads;
}

/** Offers that are limited in time go first. Dismissed ones are left out. */
async function showMainAd({ store, repository }: Services): Promise<MainAdState | null> {
  const { ads: offers, preferences } = store.getState();
  const rows = await repository.adsService.getMainAds(offers.currentLang);
  const mainAds = rows
    .map(MainAdState.fromRepository)
    .filter(ad => MainAdState.canShow(ad, preferences.test, preferences.idsBlockedForMainAds));
  // Limited means having both dates: an offer with only an end date does not go ahead of the
  // others. Among several limited ones the first row wins.
  const mainAd = mainAds.find(ad => ad.startDate && ad.endDate) ?? mainAds[0] ?? null;
  store.dispatch(LoadMainAdInDashboardAction(mainAd));
  return mainAd;
}

async function showRules({ store, repository }: Services): Promise<readonly RulesChatAIState[]> {
  if (!store.getState().rules.useAI) return [];
  const rows = await repository.rulesService.getRules();
  const rules = rows.map(RulesChatAIState.fromRepository);
  store.dispatch(LoadRulesAction(rules));
  return rules;
}
