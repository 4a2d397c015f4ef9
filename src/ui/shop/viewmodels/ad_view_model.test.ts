/*
 * Tests the way of the offers from the server's answer to what the user sees, with a whole test
 * application. A test sets the content of the fake platform's server, loads it through the
 * operations and reads the result back with `AdViewModel.select`. Each test gets a new `app`, and
 * the helpers below look it up when called. The last two tests need no application, as they check
 * the price rules of `AdState` alone.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { testApp } from '#/app/test_app';
import { AdState } from '#/models/ad_state';
import { DownloadServerModule } from '#/modules/download_server_module';
import { testBackup } from '#/services/backup/test_backup';
import { splitSections } from '#/ui/main/sections';
import { AdViewModel } from './ad_view_model';

let app: Awaited<ReturnType<typeof testApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  app = await testApp();
});

const offer = { name: 'Sheep', shop: 'Meeple Corner', image: '', price: 40, url: 'https://a' };
const featured = { uuid: 'wool', name: 'Wool', image: '', bggId: 7, url: 'https://b' };
/**
 * These helpers are functions because `app` is replaced before each test and once in the middle of
 * one; a store kept from earlier would be stale.
 */
const shown = () => AdViewModel.select(app.store.getState());
const operations = () => AdViewModel.operations(app);
const hasShop = () => splitSections(app.store.getState()).inMore.includes('SHOP');

test('a server without offers shows nothing of them', async () => {
  await operations().loadFromServer();
  expect(shown()).toMatchObject({ ad: null, mainAd: null });
  expect(hasShop()).toBe(false);
});

// Each row overrides parts of one valid answer. The answer's country is 'es' while the list holds
// 'ES', so the first row also shows that case does not matter. The shop section stays in every
// row, even where `ad` and `mainAd` are null.
test.each([
  ['offers', {}, { ad: { name: 'Sheep' }, mainAd: { uuid: 'wool' } }],
  ['an offer without a price', { offers: [{ ...offer, price: null }] }, { ad: { price: null } }],
  ['offers that are switched off', { showAds: false }, { ad: null, mainAd: null }],
  ['offers for another country', { countriesSupported: ['pt'] }, { ad: null, mainAd: null }],
])('%s', async (_, settings, expected) => {
  const offers = { countriesSupported: ['ES'], offers: [offer], featured: [featured], ...settings };
  app.platform.serverContent.content = { country: 'es', offers, rules: {} };
  await operations().loadFromServer();
  expect(shown()).toMatchObject(expected);
  expect(hasShop()).toBe(true);
});

test('a dismissed offer makes room for the next one, and its game may be wished for first', async () => {
  app.platform.serverContent.content = {
    country: null,
    offers: { featured: [featured, { ...featured, uuid: 'yarn' }] },
    rules: {},
  };
  const games = [{ name: 'Wool', bggId: 7, visible: 0 }];
  await app.repository.backupService.restoreBackup(testBackup({ games }));
  await operations().loadFromServer();
  const { mainAd } = shown();
  if (!mainAd) throw new Error('There is no offer');
  expect(await operations().isInCollection(mainAd)).toBe(false);
  expect(await operations().addMainAdGameToWishlist(mainAd)).toBe(true);
  expect(await app.repository.gamesService.getGameByBGGId(7)).toMatchObject({
    visible: 1,
    wishlist: 1,
    wishlistpriority: 3,
    own: 0,
  });
  operations().blockMainAd(mainAd);
  // Blocking hides the deal at once, but the next one does not move up before the server is loaded
  // again.
  expect(shown().mainAd).toBeNull();

  // The second application starts on the same platform, so the block must be written out first;
  // 'yarn' can follow only if the blocked id survives the restart.
  app.persistor.flush();
  app = await testApp(app.platform);
  await DownloadServerModule.loadFromServer(app, { force: true });
  expect(shown().mainAd).toMatchObject({ uuid: 'yarn' });
});

// The deal for testers stands first in the list, so 'wool' shows only if the other is skipped.
// With 50 deals, a new random pick at the second load would match the first by chance just once in
// 50 runs.
test('one for testers hides no other, and the shown deal stays while it is on offer', async () => {
  const deals = Array.from({ length: 50 }, (_, i) => ({ ...offer, url: `https://a/${i}` }));
  const forTesters = { ...featured, uuid: 'secret', onlyForTesting: true };
  const offers = { offers: deals, featured: [forTesters, featured] };
  app.platform.serverContent.content = { country: null, offers };
  await operations().loadFromServer();
  const { ad, mainAd } = shown();
  expect(mainAd).toMatchObject({ uuid: 'wool' });
  await DownloadServerModule.loadFromServer(app);
  expect(shown().ad).toEqual(ad);
});

// A fall from 40 to 30 is 10 of 40, hence 25%. From 5.45 to 4.36 is 20% on paper, though neither
// number is exact in binary. A discount text of the ad's own wins over the computed one, and a
// sale price that is equal, higher or without a former price gives null.
test.each([
  [{ price: 40, salePrice: 30 }, '-25%'],
  [{ price: 5.45, salePrice: 4.36 }, '-20%'],
  [{ price: 40, salePrice: 30, discount: '2 for 1' }, '2 for 1'],
  [{ price: 30, salePrice: 40 }, null],
  [{ price: 30, salePrice: 30 }, null],
  [{ price: null, salePrice: 30 }, null],
  [{ price: 40, salePrice: null }, null],
])('the discount of %o is %s', (values, discount) => {
  const ad = { discount: null, ...values } as AdState;
  expect(AdState.getDiscount(ad)).toBe(discount);
});

// What counts is the amount to pay: 25 comes before 40 reduced to 30, and an ad without a price
// goes last.
test('the shop begins with the best price', () => {
  const ads = [
    { price: null, salePrice: null },
    { price: 40, salePrice: 30 },
    { price: 25, salePrice: null },
  ] as AdState[];
  expect(AdState.sortByPrice(ads).map(AdState.getPrice)).toEqual([25, 30, null]);
});
