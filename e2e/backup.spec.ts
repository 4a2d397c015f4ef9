import { expect, type Page, test } from '@playwright/test';
import { logFirstPlay, tap } from './log_play';

const openBackups = async (page: Page) => {
  await page.goto('/');
  await tap(page, 'Settings');
  await tap(page, /^Backup/);
};

test('a backup brings the whole log to another device', async ({ page, browser }, info) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await openBackups(page);
  await tap(page, /^Create a backup/);
  await tap(page, /\(\.zip\)/);
  const download = page.waitForEvent('download');
  await tap(page, 'Share');
  const file = info.outputPath('backup.zip');
  await (await download).saveAs(file);

  const other = await (await browser.newContext({ reducedMotion: 'reduce' })).newPage();
  await openBackups(other);
  const chooser = other.waitForEvent('filechooser');
  await tap(other, /^Restore from a file/);
  await (await chooser).setFiles(file);
  await tap(other, 'OK');
  await expect(other.getByText('Your games and plays are ready')).toBeVisible();
  await tap(other, 'Keep using the app');
  await tap(other, 'Back');
  await tap(other, 'Back');
  await other
    .getByRole('main')
    .getByRole('button', { name: /^Today.*Backgammon/ })
    .tap();
  await expect(other.getByRole('listitem').filter({ hasText: /Ana|Bob/ })).toHaveCount(2);
});
