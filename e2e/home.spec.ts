/*
 * Checks the home page as its user meets it over time: arranging it, logging and repeating plays,
 * and the messages that come and go on it. Several tests measure positions before and after
 * something appears, because nothing may shift under the finger. Time and the answer of the server
 * are under the control of the tests, which set the clock or hold a response back, and those steps
 * have to come before the page asks for them.
 */
import { addDays, firstNextMonday, getDateStringDB, now } from '../src/extensions/date_time';
import { testBackup } from '../src/services/backup/test_backup';
import { setLetters } from './large_letters';
import { expect, type Page, test } from './test';
import { Tour } from './tour';
import { expectAccessible, logFirstPlay, restore, tap, toSection } from './user';

/** The dashboard shows itself from the first game on. */
const openWithGame = async (page: Page) => {
  await page.goto('/');
  await toSection(page, 'More');
  await tap(page, /^Create game/);
  await page.getByRole('textbox').fill('Backgammon');
  await tap(page, 'OK');
  await expect(page.getByRole('heading', { level: 1, name: 'Backgammon' })).toBeVisible();
  // Leaves the page of the new game for the section it was created from; only then is the bar used
  // to go home.
  await page.goBack();
  await toSection(page, 'Home');
};

/**
 * In the arranging mode each entry has one such handle, so their number is the number of entries
 * left.
 */
const spaces = (page: Page) => page.getByRole('listitem').getByRole('button', { name: /^Move/ });

test('the home page stands in the order of its user, also after a restart', async ({ page }) => {
  await openWithGame(page);
  await tap(page, 'Arrange home page');
  await tap(page, 'Delete: Your profile');
  await expect(spaces(page)).toHaveCount(4);
  // Space picks the entry up, the arrow moves it by one place, and the second Space puts it down.
  // The place is announced on the way, from "2 / 4" to "1 / 4", and waiting for it keeps the next
  // key from coming too early.
  await page.getByRole('button', { name: 'Move: Game collection' }).press('Space');
  await expect(page.getByText('2 / 4')).toBeAttached();
  await page.keyboard.press('ArrowUp');
  await expect(page.getByText('1 / 4')).toBeAttached();
  await page.keyboard.press('Space');
  await expect(spaces(page).first()).toHaveAccessibleName('Move: Game collection');
  await expectAccessible(page);

  await page.reload();
  const headings = page.getByRole('heading', { level: 2 });
  // A list of texts demands exactly these headings in this order, so the deleted section must not
  // come back either.
  await expect(headings).toHaveText(['Game collection', 'Latest plays']);
  await expectAccessible(page);
});

test('a play shows on the home page at once and is played again with one tap', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bo']);
  await tap(page, 'Back');
  await toSection(page, 'Home');
  const plays = page.getByRole('region', { name: 'Latest plays' }).getByRole('button');
  // Exactly three buttons: two that start a play, and the one play logged so far.
  await expect(plays).toHaveText([/New play/, /Play again/, /Backgammon.*Today/]);

  await tap(page, /Which player are you/);
  await tap(page.getByRole('dialog'), 'Ana');
  await expect(page.getByRole('button', { name: /^Ana Owned/ })).toBeVisible();

  await plays.filter({ hasText: 'Play again' }).tap();
  await expect(page.getByRole('heading', { level: 1, name: 'Backgammon' })).toBeVisible();
  await page.goBack();
  // The same two buttons, and now two plays.
  await expect(plays).toHaveCount(4);
  // Labels and numbers follow each other without spaces in the text: two plays, two players, one
  // game.
  await expect(page.getByRole('region', { name: 'Last 30 days' })).toContainText(
    'Plays2Players2Games1',
  );
});

test('below the home page stands how to keep the log, then the offer to share a weekend, and neither moves it', async ({
  page,
}) => {
  const monday = firstNextMonday(now());
  // The Sunday before that Monday. It has to be set before the backup is restored, so that the app
  // starts within the weekend whose plays it will later offer to share.
  await page.clock.setSystemTime(new Date(addDays(monday, -1)));
  const games = ['Harbour', 'Attic', 'Canal', 'Dune'];
  await restore(
    page,
    testBackup({
      games: games.map(name => ({ name })),
      players: [{ name: 'Zoe', me: 1 }],
      plays: games.map((_, i) => ({
        gameId: i + 1,
        playDate: getDateStringDB(addDays(monday, -1)),
      })),
      playersPlays: games.map((_, i) => ({ playId: i + 1, playerId: 1 })),
    }),
  );
  const warning = page.getByText(/^Your browser may delete your log/);
  await expect(warning).toBeInViewport();
  // In large letters it would hide much of the page, and stands within it instead.
  const endOfPage = warning.locator('xpath=following::button[.="Arrange home page"]');
  await setLetters(page, 32);
  await page.reload();
  // The XPath finds the button only if it comes after the warning in the document, so one match
  // means that the warning stands within the page, above the button.
  await expect(endOfPage).toHaveCount(1);
  await setLetters(page, 16);
  await page.reload();
  await expect(warning).toBeInViewport();
  // Back at the usual size the warning no longer comes before the button.
  await expect(endOfPage).toHaveCount(0);
  await tap(page, 'Close');
  await expect(warning).toBeHidden();
  const offer = page.getByText('4 plays last weekend. Want to share?');
  // The four plays are there, but it is still Sunday, and the weekend is not over.
  await expect(offer).toBeHidden();
  await page.clock.setSystemTime(new Date(monday));
  // Moving the clock alone tells the page nothing. The event stands for the user coming back to
  // the app, which then looks at the date again.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(offer).toBeVisible();
  const plays = page.getByRole('region', { name: 'Latest plays' });
  // Measured while the offer shows and compared after it is closed; a shift in either direction
  // would change the box.
  const place = await plays.boundingBox();
  await expectAccessible(page);
  await tap(page, 'Close');
  await expect(offer).toBeHidden();
  expect(await plays.boundingBox()).toEqual(place);
});

test('an offer that comes late pushes nothing away from under the finger', async ({ page }) => {
  const offer = { name: 'Sheep', shop: 'Meeple Corner', image: '', price: 9, url: 'https://a' };
  let deliver = () => {};
  // The function given to a promise runs at once, so deliver already resolves it when the route
  // below is set up.
  const isTime = new Promise<void>(resolve => {
    deliver = resolve;
  });
  // Set before the first page is opened, so that its request is caught too. The answer waits until
  // deliver is called.
  await page.route('**/api/content', async route => {
    await isTime;
    await route.fulfill({ json: { country: null, offers: { offers: [offer] } } });
  });
  const tour = new Tour(page, 'en');
  await openWithGame(page);
  const below = page.getByRole('region', { name: 'Game collection' });
  const standsAt = async () => (await below.boundingBox())?.y;
  const before = await standsAt();
  // Waiting starts before the answer is let go, otherwise it could pass unnoticed.
  const delivered = page.waitForResponse('**/api/content');
  deliver();
  await delivered;
  await tour.settle();
  // The offers have arrived, yet the section below has kept its height on the page. They show only
  // after the user has left the home page and come back, as the last lines check.
  expect(await standsAt()).toBe(before);
  // The shop is there once there are offers.
  await toSection(page, 'More');
  await expect(page.getByRole('main').getByRole('button', { name: /^Shop/ })).toBeVisible();
  await toSection(page, 'Home');
  await expect(page.getByRole('region', { name: 'Partner store' })).toBeVisible();
});

test('a later start shows the home page in its place, also before the owner is chosen', async ({
  page,
}) => {
  const tour = new Tour(page, 'en');
  await openWithGame(page);
  // Loads the app anew, now with a game in its log but nobody chosen as its owner.
  await page.goto('/');
  const question = page.getByRole('button', { name: /^Welcome/ });
  await expect(question).toBeVisible();
  // The home page is saved as soon as the user leaves it.
  await page.goto('/');
  await expect(question).toBeVisible();
  await tour.settle();
  // Elements that were not there before have not moved.
  const moved = await page.evaluate(
    () =>
      new Promise<string[]>(resolve => {
        type Shift = { sources: { node: Node | null; previousRect: DOMRect }[] };
        // With buffered set, the observer also gets the shifts from before it was made, which are
        // the ones of this start.
        new PerformanceObserver(shifts => {
          const sources = shifts.getEntries().flatMap(shift => (shift as unknown as Shift).sources);
          // An element that was not visible before has an empty previous box. Only those with a
          // height have really moved.
          const had = sources.filter(({ previousRect }) => previousRect.height > 0);
          resolve(had.map(({ node }) => node?.textContent ?? ''));
        }).observe({ type: 'layout-shift', buffered: true });
        // Without any shift the observer is never called, so the promise ends with an empty list
        // after half a second. If the observer was faster, this second call has no effect.
        setTimeout(() => resolve([]), 500);
      }),
  );
  expect(moved).toEqual([]);
});
