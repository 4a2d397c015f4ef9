import { expect, test } from '@playwright/test';
import { logFirstPlay, restore, tap } from './user';

test('a backup brings the whole log to another device', async ({ page, browser }, info) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await page.goto('/');
  await tap(page, 'Settings');
  await tap(page, /^Backup/);
  await tap(page, /^Create a backup/);
  await tap(page, /\(\.zip\)/);
  const download = page.waitForEvent('download');
  await tap(page, 'Share');
  const file = info.outputPath('backup.zip');
  await (await download).saveAs(file);

  const other = await (await browser.newContext()).newPage();
  await restore(other, file);
  await other
    .getByRole('main')
    .getByRole('button', { name: /^Today.*Backgammon/ })
    .tap();
  await expect(other.getByRole('listitem').filter({ hasText: /Ana|Bob/ })).toHaveCount(2);
});
