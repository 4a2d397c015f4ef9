import AxeBuilder from '@axe-core/playwright';
import { expect, type Page, test } from '@playwright/test';
import { addressWithBgg } from '../playwright.config';
import { tap } from './log_play';

test.use({ baseURL: addressWithBgg });

const expectAccessible = async (page: Page) =>
  expect((await new AxeBuilder({ page }).analyze()).violations).toEqual([]);

async function signIn(page: Page, password: string) {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/');
  await tap(page, 'Sign in to BGG');
  await page.getByRole('checkbox').check();
  await tap(page.getByRole('dialog'), 'OK');
  // The question that was answered is gone.
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await page.getByLabel('User name on BGG').fill('demo');
  await page.getByLabel('Password', { exact: true }).fill(password);
  await tap(page, 'Next');
}

test('games and plays come along from BGG', async ({ page }) => {
  await signIn(page, 'meeple');
  await expect(page.getByText('Games found on BGG: 250.')).toBeVisible({ timeout: 20_000 });
  await expectAccessible(page);
  await tap(page, 'Import');
  await expect(page.getByRole('status')).toContainText(/Adding games.*\d+\/249/);
  await expect(page.getByText('Your games and plays are ready')).toBeVisible({ timeout: 60_000 });
  await tap(page, 'Keep using the app');

  await expect(page.getByText('Games: 249')).toBeVisible();
  await tap(page, 'Plays');
  await expect(page.getByRole('main').getByText('Today').first()).toBeVisible();
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('meeple');

  await page.reload();
  await tap(page, 'Settings');
  await tap(page, /^BoardGameGeek/);
  await expect(page.getByText('Signed in as demo')).toBeVisible();
  await expectAccessible(page);
});

test('a wrong password is corrected where it stands, and turns up nowhere', async ({ page }) => {
  const seen: string[] = [];
  page.on('request', request => seen.push(request.url()));
  page.on('console', message => seen.push(message.text()));
  await signIn(page, 'wrong-7f3a');
  await expect(page.getByRole('alert')).toHaveText(/does not accept your user name or password/);
  await expectAccessible(page);
  seen.push(await page.evaluate(() => JSON.stringify(localStorage)));
  expect(seen.join()).not.toContain('wrong-7f3a');

  await page.getByLabel('Password', { exact: true }).fill('meeple');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toBeHidden();
});
