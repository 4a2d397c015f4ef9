/*
 * Plays through what the app takes from BGG: the plays of a friend, forum threads, a picture of
 * ranked games, and a list on the home page. The first two tests start from the plain home page,
 * the last two from a restored demo log. Locators are looked up anew at each use, so one that is
 * defined early still fits after the page has changed.
 */
import { addressWithBgg } from '../playwright.config';
import { createDemoLog } from '../src/services/demo/demo_log';
import { expect, type Page, test } from './test';
import { Tour } from './tour';
import { expectAccessible, restore, tap, toListed } from './user';

test.use({ baseURL: addressWithBgg });

/**
 * More than one main element may be in the document, and Playwright refuses to act on several
 * matches, so the last one is taken.
 */
const top = (page: Page) => page.getByRole('main').last();

test('the play of a friend comes into the log with its players', async ({ page }) => {
  await page.goto('/');
  await toListed(page, 'Friends on BGG');
  await tap(top(page), 'Add');
  await page.getByRole('dialog').getByRole('textbox').fill('nora');
  await tap(page.getByRole('dialog'), 'OK');
  await expect(page.getByText('60 games')).toBeVisible();
  await expectAccessible(page);

  await tap(top(page), 'Plays');
  await expect(page.getByText('Latest plays')).toBeVisible();
  const play = top(page).getByRole('listitem').first().getByRole('button');
  // Read before the tap leaves the list, so that the later steps can look for this very game
  // whichever comes first.
  const game = await play.locator('b').innerText();
  await play.tap();
  await tap(page.getByRole('dialog'), 'Add to my plays');
  await expect(top(page).getByText(game)).toBeVisible();
  await tap(page, 'Save');
  await expect(page.getByRole('heading', { level: 1, name: game })).toBeVisible();
  await expect(top(page).getByRole('button', { name: /Nora/ }).first()).toBeVisible();
});

test('a forum post runs nothing and can be read', async ({ page }) => {
  await page.goto('/');
  await toListed(page, 'Hotness');
  await top(page).getByRole('listitem').first().getByRole('button').tap();
  await page.getByRole('tab', { name: 'Forums' }).tap();
  await top(page).getByText('Rules', { exact: true }).tap();
  // The first title holds `<b>` as plain letters: it matches only if the tag is shown as text and
  // not turned into an element.
  const threads = top(page).getByRole('button', { name: /^(Is <b>this|Can I place|Links)/ });
  for (const index of [0, 1, 2]) {
    await threads.nth(index).tap();
    // This wait has to come before the count below, which would also pass at once on a post that
    // is not there yet.
    await expect(top(page).getByRole('article').first()).toContainText(/\w{3}/);
    await expect(page).toHaveTitle(/ – Ludorin$/);
    const foreign = top(page).locator('input, form, iframe, video, script, style, map, area');
    await expect(foreign).toHaveCount(0);
    await expectAccessible(page);
    await page.goBack();
  }
});

test('a ranking picture is put together, outlives a reload and is drawn', async ({ page }) => {
  const log = createDemoLog({ games: 12, plays: 5 });
  await restore(page, { ...log, games: log.games.map((game, i) => ({ ...game, bggId: i + 1 })) });
  await page.goto('/');
  await toListed(page, 'Ranking image');
  const places = page.getByRole('button', { name: /^\d: / });
  // Place 1 gets `games[1]`, place 9 gets `games[9]`; `games[0]` is left out. The buttons count
  // from 0, hence `place - 1`.
  for (let place = 1; place <= 9; place++) {
    const name = log.games[place]?.name ?? '';
    await places.nth(place - 1).tap();
    const sheet = page.getByRole('dialog').last();
    await sheet.getByRole('searchbox').fill(name);
    // Wait until the search leaves one row, or the tap could choose another game.
    await expect(sheet.getByRole('listitem')).toHaveCount(1);
    await sheet.getByRole('listitem').getByRole('button').tap();
    await expect(places.nth(place - 1)).toHaveAccessibleName(`${place}: ${name}`);
  }
  // Cuts the three characters of "1: ", so that names can be compared after they change places.
  // This works as long as places have one digit.
  const names = () => places.evaluateAll(all => all.map(each => each.ariaLabel?.slice(3)));
  const [first, second, ...others] = await names();
  await places.first().focus();
  await page.keyboard.press('Space');
  await expect(places.first()).toHaveAttribute('aria-pressed', 'true');
  await page.keyboard.press('ArrowRight');
  await expect(page.getByText('2 / 9')).toBeAttached();
  await page.keyboard.press('Space');
  await expect.poll(names).toEqual([second, first, ...others]);
  await expectAccessible(page);

  await page.goto('/');
  await toListed(page, 'Ranking image');
  // After the new load the order can no longer come from the memory of the page, so it must have
  // been stored.
  await expect.poll(names).toEqual([second, first, ...others]);
  await tap(page, /^Create/);
  await expect(page.getByRole('button', { name: 'Share' })).toBeVisible();
});

test('lists of BGG come to the home page as soon as there is a connection', async ({ page }) => {
  await restore(page, createDemoLog({ games: 12, plays: 5 }));
  await tap(page, 'Arrange home page');
  await tap(page, 'Add');
  await tap(page.getByRole('dialog'), /^Hotness/);
  // What the page before still asks must not be taken for a question of the new one.
  await page.goto('about:blank');
  await page.route('**/api/bgg/call', route => route.abort());
  // The wait begins before the page loads, or a request that fails early would be missed.
  const refused = page.waitForEvent('requestfailed', request => request.url().endsWith('/call'));
  const tour = new Tour(page, 'en');
  await tour.home();
  await refused;
  await tour.settle();
  await expect(page.getByText('BGG can’t be reached')).toHaveCount(0);
  const hotness = page.getByRole('region', { name: 'Hotness' });
  await expect(hotness).toHaveCount(0);

  // The block must go before the event, or the new attempt would be refused as well. The browser
  // itself was never offline, so the event has to be sent by hand.
  await page.unroute('**/api/bgg/call');
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(hotness.getByRole('button').first()).toBeVisible();
});
