/*
 * Tests which ads the repository returns for a country, a day and a language, through a real round
 * trip: ads are stored and then read back from an in-memory database. Each test gets a new
 * database and a clock fixed late on 10 March 2024. The two builders fill every column with a
 * neutral value, so a test names only the fields it is about.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { AdEntity, MainAdEntity } from '#/models/ad_entity';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { RepositoryAdsService } from '#/services/repositories/repository_ads_service';

let ads: RepositoryAdsService;

beforeEach(() => {
  // Only Date is replaced, so real timers keep running for asynchronous work. The time has no zone
  // and is therefore local: half an hour before midnight, an ad that ends today must still be
  // shown.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2024-03-10T23:30:00') });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useMemoryDatabase();
  ads = new RepositoryAdsService();
});
afterEach(() => {
  vi.useRealTimers();
});

const offer = (name: string, values: Partial<AdEntity> = {}): AdEntity => ({
  bggId: null,
  discount: null,
  startDate: null,
  endDate: null,
  name,
  name_es: null,
  name_en: null,
  name_de: null,
  name_fr: null,
  shop: 'Meeple Corner',
  image: '',
  lang: null,
  salePrice: null,
  price: 20,
  url: 'https://shop.example/',
  caption: null,
  ...values,
});

const featured = (name: string, values: Partial<MainAdEntity> = {}): MainAdEntity => ({
  uuid: name,
  hasRaffle: true,
  bggId: null,
  description: null,
  startDate: null,
  endDate: null,
  name,
  editorial: null,
  caption: null,
  image: '',
  lang: null,
  price: null,
  url: null,
  onlyForTesting: false,
  typeAd: null,
  heightImage: null,
  linkPreference: null,
  ...values,
});

// A language entry may list several codes in either case, so "de, ES" matches both es and de. An
// ad without one is shown everywhere, and an unknown country filters nothing out.
test.each([
  ['es', ['everywhere', 'es', 'de, ES']],
  ['de', ['everywhere', 'de, ES']],
  [null, ['everywhere', 'es', 'de, ES', 'fr']],
])('in %s are offered: %s', async (country, names) => {
  const languages = { everywhere: null, es: 'es', 'de, ES': 'de, ES', fr: 'fr' };
  const offers = Object.entries(languages).map(([name, lang]) => offer(name, { lang }));
  // The country may become known only after the offers were stored.
  for (const knownBefore of [country, null]) {
    // Without emptying the table, the second round would also find the ads of the first.
    await ads.deleteAllAds();
    await ads.addAds(offers, 'en', knownBefore);
    expect((await ads.getAds(country)).map(({ name }) => name)).toEqual(names);
  }
});

// Both bounds are inclusive, and a null bound leaves that side open. Ads and main ads are held to
// the same periods.
test('an offer is there from its first day to the end of its last one', async () => {
  const periods = [
    { name: 'last day', startDate: '2024-03-01', endDate: '2024-03-10' },
    { name: 'first day', startDate: '2024-03-10', endDate: null },
    { name: 'over', startDate: null, endDate: '2024-03-09' },
    { name: 'soon', startDate: '2024-03-11', endDate: '2024-03-12' },
  ];
  await ads.addAds(
    periods.map(period => offer(period.name, period)),
    'en',
    null,
  );
  await ads.addMainAds(
    periods.map(period => featured(period.name, period)),
    null,
  );
  const shown = ['last day', 'first day'];
  expect((await ads.getAds(null)).map(({ name }) => name)).toEqual(shown);
  expect((await ads.getMainAds(null)).map(({ name }) => name)).toEqual(shown);
});

test('an offer has its name in the language of the user, and needs no price', async () => {
  const offers = [offer('a', { price: null }), offer('b', { name_de: 'B auf Deutsch' })];
  await ads.addAds(offers, 'de', null);
  // The first offer has no German name and falls back to its plain one.
  expect((await ads.getAds(null)).map(({ name }) => name)).toEqual(['a', 'B auf Deutsch']);
});
