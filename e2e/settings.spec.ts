/*
 * Goes through two longer stories with a small demo log: clearing up the log in the settings, and
 * the offers of stores on the home page. The first marks plays as not counted, deletes one, counts
 * the others again and finally empties the log, so its steps depend on their order. The second
 * answers the request for content itself and counts how often it is asked, which shows whether an
 * answer is kept over a new start.
 */
import { createDemoLog } from '../src/services/demo/demo_log';
import { expect, test } from './test';
import { expectAccessible, restore, tap, toSection } from './user';

const log = createDemoLog({ games: 12, plays: 40 });

test('the log says what is odd in it, leaves it out of the statistics, and is emptied at last', async ({
  page,
}) => {
  // With two marked plays one is left after the deletion, so there is still something to count
  // again. Others of the log may be marked too, so the checks below leave the number open.
  const plays = log.plays.map((play, i) => (i < 2 ? { ...play, quantity: 1, noInStats: 1 } : play));
  await restore(page, { ...log, plays });
  await tap(page, 'Settings');
  await tap(page, /^Your log/);
  await expect(page.getByRole('heading', { name: '12 games' })).toBeVisible();
  await expectAccessible(page);
  await tap(page, /^Not counted in stats: [1-9]/);
  const odd = page.getByRole('dialog', { name: 'Plays' }).getByRole('listitem');
  await expect(odd.first()).toBeVisible();
  // The number is read before the deletion, as the list changes with it.
  const count = await odd.count();
  await odd.first().getByRole('button').tap();
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Delete' }).tap();
  // The list of plays is a dialog too and stays open below, so the question is the last one.
  await tap(page.getByRole('dialog').last(), 'Delete');
  // The list is still there, for the next one.
  await expect(odd).toHaveCount(count - 1);
  await tap(page, 'Close');

  await tap(page, /^Count all plays in stats again/);
  await tap(page, 'OK');
  await expect(page.getByText(/^Plays changed: [1-9]/)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Not counted in stats: 0' })).toBeDisabled();

  await tap(page, /^Delete all games and plays/);
  await expect(page.getByRole('dialog')).toContainText('12 games');
  await tap(page.getByRole('dialog'), 'Delete');
  await expect(page.getByText(/^Deleted\. Games: 12/)).toBeVisible();
  // A new start shows that the log is empty in the storage as well, not just on the screen.
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Sign in to BGG' })).toBeVisible();
});

test('offers of partner stores lead to their shop, and one that is dismissed stays away', async ({
  page,
}) => {
  // The fields both offers share. Goats replaces the name and has no sale price.
  const offer = { name: 'Sheep', shop: 'Meeple Corner', image: '', url: 'https://shop.example/' };
  const offers = {
    countriesSupported: ['es'],
    offers: [
      { ...offer, price: 40, salePrice: 30 },
      { ...offer, name: 'Goats', price: 25 },
    ],
    featured: [{ uuid: 'wool', name: 'Wool', image: '', url: 'https://wool.example/' }],
  };
  let asked = 0;
  // The route has to be in place before the first start, or a request could get past it and the
  // count.
  await page.route('**/api/content', route => {
    asked += 1;
    return route.fulfill({ json: { country: null, offers, rules: {} } });
  });
  /** Offers take their place on the home page while nobody sees it. */
  const comeBack = () =>
    expect(async () => {
      await toSection(page, 'More');
      await toSection(page, 'Home');
      const deal = page.getByRole('region', { name: 'Partner store' });
      await expect(deal).toBeVisible({ timeout: 1000 });
    }).toPass();
  await restore(page, log);
  await comeBack();
  // The starts before may have been left before they had an answer.
  const askedAtFirst = asked;
  const featured = page.getByRole('region', { name: 'Wool' });
  await featured.getByRole('button', { name: 'Don’t show again' }).tap();
  await expect(featured).toBeHidden();

  await tap(page, 'Offers: 2 · See them all');
  // A list of patterns asks for exactly these rows in this order. Goats at 25 comes before Sheep
  // at 30, though the answer has them the other way round. Sheep costs 30 instead of 40, and 10 /
  // 40 gives the 25% off.
  await expect(page.getByRole('main').getByRole('listitem')).toHaveText([
    /Goats.*25/,
    /-25%.*Sheep.*30/,
  ]);
  await expectAccessible(page);
  await page.goto('/');
  await comeBack();
  await expect(featured).toBeHidden();
  // The new start has shown offers without asking again, so they came from what was stored.
  expect(asked).toBe(askedAtFirst);
});
