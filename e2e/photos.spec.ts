import { expect, type Page, test } from '@playwright/test';
import { logFirstPlay, tap } from './user';

async function choosePhoto(page: Page, opener: string, content: Buffer) {
  await tap(page, opener);
  const chooser = page.waitForEvent('filechooser');
  await tap(page.getByRole('dialog'), 'Photo gallery');
  await (await chooser).setFiles({ name: 'a.jpg', mimeType: 'image/jpeg', buffer: content });
}

const filesOf = (page: Page) =>
  page.evaluate(async () => {
    const root = await navigator.storage.getDirectory();
    const names: string[] = [];
    const folder = await root.getDirectoryHandle('files', { create: true });
    for await (const name of folder.keys()) names.push(name);
    return names;
  });

test('a photo that cannot be shown is refused, and others go with their play', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana']);
  await choosePhoto(page, 'Add a photo', Buffer.from('no picture'));
  await expect(page.getByText(/^This picture is damaged/)).toBeVisible();
  expect(await filesOf(page)).toEqual([]);

  await choosePhoto(page, 'Add a photo', await page.screenshot({ type: 'jpeg' }));
  await expect.poll(() => filesOf(page)).toEqual([expect.stringMatching(/^play_1_\d+\.jpg$/)]);
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Delete' }).tap();
  await tap(page.getByRole('dialog'), 'Delete');
  await expect.poll(() => filesOf(page)).toEqual([]);
});
