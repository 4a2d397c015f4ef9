/*
 * Runs loadFromServer against server content held in memory and a clock that stands still, and
 * reads the outcome mostly from the store. The tests cover the choice by country and language, the
 * daily limit, answers that fail or cannot be stored, withdrawn offers, and the agreement that the
 * country depends on. Most of them load once to have offers in the log, then change the answer and
 * load again with force.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { logoutBGG } from '#/modules/bgg_account';
import { DownloadServerModule } from '#/modules/download_server_module';
import { storageError } from '#/services/storage_error';
import { AgreedCountryServicesAction } from '#/store/ads';

const offer = (name: string, lang: string | null = null) => ({
  name,
  lang,
  name_en: `${name} in English`,
  shop: 'Meeple Corner',
  image: '',
  price: 20,
  url: 'https://shop.example/',
});
const featured = (name: string, period: object = {}) => ({
  uuid: name,
  name,
  image: '',
  ...period,
});

/**
 * There is one offer for the country of the answer and one for another. Of the featured ones, the
 * limited one comes second on purpose: it can only be shown if it is preferred to the one listed
 * first.
 */
const content = {
  country: 'es',
  offers: {
    countriesSupported: ['ES'],
    offers: [offer('Sheep', 'es'), offer('Goats', 'fr')],
    featured: [
      featured('always', { endDate: '2030-12-31' }),
      featured('this week', { startDate: '2024-03-08', endDate: '2024-03-10' }),
    ],
  },
  rules: { items: [{ bggId: 9, expansions: [10], chat: [{ lang: 'English', url: 'https://a' }] }] },
};

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Only Date is faked, so promises and timers of the app go on as usual. The evening lies within
  // the last day of the limited offer, which must still be shown then.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T20:00:00') });
  app = await testApp();
  app.platform.serverContent.content = content;
});
afterEach(() => {
  vi.useRealTimers();
});

const shown = () => {
  const { ads, rules } = app.store.getState();
  return {
    ads: ads.ads.map(({ name }) => name),
    dashboard: ads.adInDashboard?.name,
    mainAd: ads.mainAd?.name,
    rules: rules.items.map(({ bggId }) => bggId),
  };
};
/**
 * The lang of an offer is matched with the country, while its name follows the language of the
 * app. That is why the offer for "es" appears under its English name.
 */
const sheepOnly = {
  ads: ['Sheep in English'],
  dashboard: 'Sheep in English',
  mainAd: 'this week',
  rules: [9],
};

test('shows what the user’s country is offered, in the user’s language', async () => {
  const { analytics } = app.platform;
  // With an observer a new offer is drawn at random and reported. Only one is left for this
  // country, so the draw has one possible result.
  const info = await DownloadServerModule.loadFromServer(app, { observer: analytics });
  expect(shown()).toEqual(sheepOnly);
  expect(info).toMatchObject({ ads: [{ shop: 'Meeple Corner' }], mainAd: { name: 'this week' } });
  expect(info.rules[0]).toMatchObject({ expansions: [10], chat: [{ url: 'https://a' }] });
  expect(app.store.getState().ads).toMatchObject({ currentLang: 'es', countriesSupported: ['ES'] });
  // The shop becomes part of the event name: "Meeple Corner" arrives as "meeplecorn", in lower
  // case, without the space and the last two letters.
  expect(analytics.events).toEqual([
    { name: 'ad_printed_meeplecorn', parameters: { name: 'Sheep in English' } },
  ]);
});

test('asks the server again after a day, or when told to', async () => {
  const load = vi.spyOn(app.platform.serverContent, 'load');
  const askedAt = async (time: string, force = false) => {
    vi.setSystemTime(new Date(time));
    // Clears the calls counted so far but keeps the spy in place, so each step returns its own
    // number of requests.
    load.mockClear();
    await DownloadServerModule.loadFromServer(app, { force });
    return load.mock.calls.length;
  };
  expect(await askedAt('2024-03-10T20:00:00')).toBe(1);
  // Exactly 24 hours are not yet a day gone by. The forced request that follows moves the date on,
  // so the last step is one second more than a day after that one.
  expect(await askedAt('2024-03-11T20:00:00')).toBe(0);
  expect(await askedAt('2024-03-11T20:00:00', true)).toBe(1);
  expect(await askedAt('2024-03-12T20:00:01')).toBe(1);
});

// The three ways to fail: the request throws, the answer is valid but marks a file as unreadable
// by null, and the answer does not fit the schema.
test.each([
  ['no connection', null],
  ['offers that cannot be read', { country: null, offers: null, rules: { items: [] } }],
  ['an answer of something else', '<h1>Welcome to our hotel</h1>'],
])('with %s the offers stay, and the next call tries again', async (_, answer) => {
  await DownloadServerModule.loadFromServer(app);
  const lastSync = app.store.getState().ads.lastAdsSyncDate;
  vi.spyOn(app.platform.serverContent, 'load').mockImplementation(async () => {
    if (answer === null) throw new TypeError('Failed to fetch');
    return answer;
  });
  // An hour later, so that a date written by mistake would differ from the one remembered above.
  vi.setSystemTime(new Date('2024-03-10T21:00:00'));
  await DownloadServerModule.loadFromServer(app, { force: true });
  expect(shown()).toMatchObject({ ads: sheepOnly.ads, mainAd: sheepOnly.mainAd });
  // A failure must not move the date, or the next attempt would be put off by another day.
  expect(app.store.getState().ads.lastAdsSyncDate).toBe(lastSync);
});

test('a full device still shows the offers that it has', async () => {
  await DownloadServerModule.loadFromServer(app);
  const full = storageError('StorageFullError', 'disk');
  vi.spyOn(app.repository, 'transaction').mockRejectedValue(full);
  // This answer would remove all offers if it could be stored, so seeing them afterwards shows
  // that the failed transaction left the old ones alone.
  app.platform.serverContent.content = { country: null, offers: {}, rules: {} };
  await DownloadServerModule.loadFromServer(app, { force: true });
  expect(shown()).toMatchObject({ ads: sheepOnly.ads, mainAd: sheepOnly.mainAd });
});

test('withdrawn offers disappear', async () => {
  await DownloadServerModule.loadFromServer(app);
  // Empty objects are readable content that offers nothing, unlike null, which stands for a file
  // that could not be read and leaves the old offers in place.
  app.platform.serverContent.content = { country: null, offers: {}, rules: {} };
  await DownloadServerModule.loadFromServer(app, { force: true });
  expect(shown()).toEqual({ ads: [], dashboard: undefined, mainAd: undefined, rules: [] });
});

test('only who has agreed to the services that find out the country gets the offers for it', async () => {
  const service = 'https://geo.example';
  const offers = { offers: [offer('Sheep', 'es'), offer('Goats'), offer('Cows', 'fr')] };
  // Plays a server that tells the country only if the request names an agreed service, and that
  // lists the service in either case.
  const load = vi
    .spyOn(app.platform.serverContent, 'load')
    .mockImplementation(async ([agreed]) => ({
      country: agreed ? 'es' : null,
      countryServices: [service],
      offers,
    }));
  const offered = async () => {
    await DownloadServerModule.loadFromServer(app, { force: true });
    // What the user has agreed to has to reach the server with each request, including the empty
    // list after signing out.
    expect(load).toHaveBeenLastCalledWith(app.store.getState().ads.agreedCountryServices);
    return shown().ads;
  };
  expect(await offered()).toEqual(['Goats in English']);
  app.store.dispatch(AgreedCountryServicesAction([service]));
  expect(await offered()).toEqual(['Sheep in English', 'Goats in English']);
  // Signing out takes the agreement back as well, so the next load clears the country and the
  // offer for it is gone again.
  logoutBGG(app);
  expect(app.store.getState().ads.agreedCountryServices).toEqual([]);
  expect(await offered()).toEqual(['Goats in English']);
});
