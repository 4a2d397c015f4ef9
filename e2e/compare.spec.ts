/*
 * Sends a log that was made without an account to an empty BGG account and checks that both sides
 * agree afterwards. The same count is expected first as “only on this device” and then as “on
 * BGG”, so a lost or doubled play would show. The test changes the account for good and can't be
 * repeated on it.
 */
import { addressWithBgg } from '../playwright.config';
import { getQuantityPlays } from '../src/extensions/list';
import { createDemoLog } from '../src/services/demo/demo_log';
import { expect, type Page, test } from './test';
import { expectAccessible, restore, tap } from './user';

test.use({ baseURL: addressWithBgg });

/** BGG is asked for each play, one after the other. */
const log = createDemoLog({ games: 10, plays: 20 });
const count = getQuantityPlays(log.plays);
/**
 * The games get their own id as BGG id, so that they count as linked and their plays can be sent.
 */
const games = log.games.map(game => ({ ...game, bggId: game.id }));

// A second try would find the account as the first has left it.
test.describe.configure({ retries: 0 });

async function openAccount(page: Page) {
  await tap(page, 'Settings');
  await tap(page, /^BoardGameGeek/);
}

test('a log made without an account goes to a new one, and both agree then', async ({ page }) => {
  // The plays go out one by one. The wait for them alone may take 200 seconds, so the whole test
  // needs more than that.
  test.setTimeout(240_000);
  await restore(page, { ...log, games });
  await openAccount(page);
  await tap(page, /^Sign in to BGG/);
  await page.getByRole('checkbox', { name: 'I have read this' }).check();
  await tap(page.getByRole('dialog'), 'OK');
  await page.getByLabel('BGG username').fill('newcomer');
  await page.getByLabel('Password', { exact: true }).fill('meeple');
  await tap(page, 'Next');
  // Until the sign-in is done, it would be cancelled, too.
  await expect(page.getByText('Your BGG collection is empty')).toBeVisible({ timeout: 60_000 });
  await tap(page.getByRole('dialog').last(), 'Cancel');

  await tap(page, 'Compare with BGG There are differences');
  await expect(page.getByText(`Only on this device: ${count}`)).toBeVisible();
  await tap(page, `Only on this device: ${count}`);
  await expectAccessible(page);
  await tap(page, 'Send to BGG');
  await expect(page.getByText('BGG has all your games and plays')).toBeVisible({
    timeout: 200_000,
  });
  await tap(page, /^(Continue in background|OK)$/);
  await tap(page, 'Compare with BGG Everything matches BGG');
  await expect(page.getByText(`On BGG: ${count}`)).toBeVisible();
});
