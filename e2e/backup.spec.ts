/*
 * Checks the two ways a restore can end: the log arrives on a second device, or a full device
 * refuses it. The first test sends a log with a photo through a file into a fresh browser context.
 * The second shrinks the storage quota so that restoring fails, then lifts the limit and restores
 * the same backup. The earlier log has to outlive the failure.
 */
import { now } from '../src/extensions/date_time';
import { testBackup } from '../src/services/backup/test_backup';
import { expect, test } from './test';
import { chooseBackup, logFirstPlay, restore, saveBackup, tap } from './user';

test('a backup brings the whole log with its photos to another device', async ({
  page,
  browser,
}, info) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  const buffer = await page.screenshot();
  await tap(page, 'Add photo');
  // Waiting begins before the tap that opens the chooser, or the event could pass unnoticed.
  const choosing = page.waitForEvent('filechooser');
  await tap(page, 'Photo gallery');
  await (await choosing).setFiles({ name: 'board.png', mimeType: 'image/png', buffer });
  await expect(page.getByRole('button', { name: 'Photo 1' })).toBeVisible();

  const file = info.outputPath('backup.zip');
  await saveBackup(page, 'zip', file);
  // The dialog with the button is gone.
  await expect(page.locator(':focus')).toBeVisible();

  // A new context shares no storage with the first page, so it stands for another device.
  const other = await (await browser.newContext()).newPage();
  await restore(other, file);
  await other
    .getByRole('main')
    .getByRole('button', { name: /^Backgammon Today/ })
    .tap();
  await expect(other.getByRole('listitem').filter({ hasText: /Ana|Bob/ })).toHaveCount(2);
  const photo = other.getByRole('button', { name: 'Photo 1' }).locator('img');
  // The natural width is 0 until the picture has loaded, hence the polling.
  await expect.poll(() => photo.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(390);
});

test('a full device says why no backup was restored, and keeps its log', async ({
  page,
  context,
}) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await page.goto('/');
  const devTools = await context.newCDPSession(page);
  const { origin } = new URL(page.url());
  await devTools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1 });
  // A small log might still fit into the files that are there.
  const play = { gameId: 1, playDate: now(), notes: 'A long evening. '.repeat(75_000) };
  // The notes alone come to 16 × 75,000 = 1,200,000 characters.
  const backup = testBackup({ games: [{ name: 'Azul' }], plays: [play] });
  await chooseBackup(page, backup);
  await expect(page.getByText('this device seems to be full')).toBeVisible();
  await tap(page, 'OK');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.goto('/');
  await expect(page.getByRole('main').getByRole('button', { name: /^Backgammon/ })).toBeVisible();

  // Without a quota size, the override is lifted.
  await devTools.send('Storage.overrideQuotaForOrigin', { origin });
  await restore(page, backup);
  await expect(page.getByRole('main').getByText('1 game')).toBeVisible();
});
