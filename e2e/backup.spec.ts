import { expect, test } from './test';
import { logFirstPlay, restore, saveBackup, tap } from './user';

test('a backup brings the whole log with its photos to another device', async ({
  page,
  browser,
}, info) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  const buffer = await page.screenshot();
  await tap(page, 'Add photo');
  const choosing = page.waitForEvent('filechooser');
  await tap(page, 'Photo gallery');
  await (await choosing).setFiles({ name: 'board.png', mimeType: 'image/png', buffer });
  await expect(page.getByRole('button', { name: 'Photo 1' })).toBeVisible();

  const file = info.outputPath('backup.zip');
  await saveBackup(page, 'zip', file);
  // The message with the button is gone.
  await expect(page.locator(':focus')).toBeVisible();

  const other = await (await browser.newContext()).newPage();
  await restore(other, file);
  await other
    .getByRole('main')
    .getByRole('button', { name: /^Backgammon Today/ })
    .tap();
  await expect(other.getByRole('listitem').filter({ hasText: /Ana|Bob/ })).toHaveCount(2);
  const photo = other.getByRole('button', { name: 'Photo 1' }).locator('img');
  await expect.poll(() => photo.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(390);
});
