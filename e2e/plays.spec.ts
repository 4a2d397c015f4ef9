import AxeBuilder from '@axe-core/playwright';
import { expect, type Page, test } from '@playwright/test';
import { now } from '../src/extensions/date_time';
import { createDemoLog } from '../src/services/demo_log';
import { tap } from './log_play';

/** An invented log of some months, restored as the backup that it is. */
async function openPlays(page: Page) {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/');
  await tap(page, 'Settings');
  await tap(page, /^Backup/);
  const chooser = page.waitForEvent('filechooser');
  await tap(page, /^Restore from a file/);
  const buffer = Buffer.from(JSON.stringify(createDemoLog({ plays: 200, lastDay: now() })));
  await (await chooser).setFiles({ name: 'log.json', mimeType: 'application/json', buffer });
  await tap(page, 'OK');
  await expect(page.getByText('Your games and plays are ready')).toBeVisible();
  await tap(page, 'Keep using the app');
  await tap(page, 'Back');
  await tap(page, 'Back');
  await tap(page, 'Plays');
}

const rows = (page: Page) => page.getByRole('main').getByRole('listitem');

const expectAccessible = async (page: Page) => {
  const initials = 'span[aria-hidden]';
  expect((await new AxeBuilder({ page }).exclude(initials).analyze()).violations).toEqual([]);
};

test('back from a play leads to the place in the list from which it was opened', async ({
  page,
}) => {
  await openPlays(page);
  await tap(page, 'Show as a list');
  await expect(rows(page).first()).toContainText('Today');
  await rows(page).last().scrollIntoViewIfNeeded();
  await expect(rows(page).first()).not.toContainText('Today');
  const row = rows(page).nth(8).getByRole('button');
  const [text, place] = [(await row.textContent()) ?? '', await row.boundingBox()];
  await row.tap();
  await expect(page.getByRole('tab', { name: 'Players' })).toBeVisible();
  await page.goBack();
  await expect(row).toHaveText(text);
  expect(await row.boundingBox()).toEqual(place);
});

test('plays are found by their day in the calendar and by their game in the list', async ({
  page,
}) => {
  await openPlays(page);
  const today = page.getByRole('button', { pressed: true });
  await expect(today).toHaveAccessibleName(/^Today, .+/);
  await expect(rows(page).first()).toContainText('Today');
  await expectAccessible(page);

  await tap(page, 'Show as a list');
  await expect(rows(page).first()).toContainText('Today');
  await expectAccessible(page);
  const game = (await rows(page).first().locator('b').textContent()) ?? '';
  await page.getByRole('searchbox').fill(game.toUpperCase());
  await expect(page.getByRole('button', { name: /^Plays: \d+$/ })).toBeVisible();
  expect(new Set(await rows(page).locator('b').allTextContents())).toEqual(new Set([game]));

  await page.getByRole('searchbox').fill('no such game');
  await tap(page, 'Show all plays');
  await expect(page.getByRole('button', { name: 'Plays: 200' })).toBeVisible();
  await expect(page.getByRole('searchbox')).toHaveValue('');
});
