/*
 * Sends a play from one device to another by its QR code. The first page records a play and takes
 * a picture of its code, and a page in a separate context reads that picture as a file and saves
 * the play. Game, players and winner are then compared with the first device.
 */
import { addressWithBgg } from '../playwright.config';
import { expect, type Page, test } from './test';
import { addPlayers, expectAccessible, tap, toSection } from './user';

test.use({ baseURL: addressWithBgg });

async function openNewPlay(page: Page) {
  await page.goto('/');
  await toSection(page, 'Plays');
  await tap(page, 'New play');
}

test('a play gets to another phone as a code', async ({ page, browser, contextOptions }) => {
  await openNewPlay(page);
  await page.getByRole('searchbox').fill('the ');
  await page.getByRole('dialog').getByRole('button', { name: /^The / }).first().tap();
  await addPlayers(page, ['Ana', 'Bob']);
  await page.getByRole('checkbox', { name: 'Bob' }).tap();
  await tap(page, 'Save');
  await page.getByRole('tab', { name: 'QR code' }).tap();
  // The search takes whichever game comes first, so its name is read here to be looked for on the
  // other device.
  const game = await page.getByRole('heading', { level: 1, name: /^The / }).innerText();
  // The picture is taken of the element around the image, so it includes what surrounds the code.
  const code = await page.getByRole('img', { name: 'QR code' }).locator('..').screenshot();

  // A new context has its own storage, so the play can get there by the code alone.
  const other = await (await browser.newContext(contextOptions)).newPage();
  await openNewPlay(other);
  await tap(other.getByRole('dialog'), 'Close');
  await tap(other, 'Scan a play');
  // This device has no camera.
  await expect(other.getByText(/The camera can’t be used/)).toBeVisible();
  await expectAccessible(other);
  // The waiting begins before the tap, since the event could otherwise be over before anyone
  // listens.
  const choosing = other.waitForEvent('filechooser');
  await tap(other, 'Photo gallery');
  await (await choosing).setFiles({ name: 'code.png', mimeType: 'image/png', buffer: code });
  await expect(other.getByText(game)).toBeVisible();
  await other.getByRole('heading', { name: /Players/ }).tap();
  await expect(other.getByRole('button', { name: /Ana.*New/ })).toBeVisible();
  await expectAccessible(other);
  await tap(other, 'Save');
  await expect(other.getByRole('heading', { level: 1, name: game })).toBeVisible();
  // Bob was ticked on the first device, so the code has to carry the winner as well.
  await expect(other.getByRole('checkbox', { name: /Bob/ })).toBeChecked();
  await other.context().close();
});
