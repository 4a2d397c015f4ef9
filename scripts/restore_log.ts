/*
 * Turns a log into a backup file in memory and has a new tab restore it through the settings, as a
 * user would. The tab closes only after the application reports that the log is ready.
 */
import type { BrowserContext } from '@playwright/test';
import type { Backup } from '#/services/backup/backup';
import { writeBackup } from '#/services/backup/backup_files';

/** Brings a log into a browser, as a backup from another device does. */
export async function restoreLog(
  browser: BrowserContext,
  address: string,
  log: Backup,
): Promise<void> {
  const backup = await writeBackup(log, [], 'JSON');
  const buffer = Buffer.from(await backup.arrayBuffer());
  const page = await browser.newPage();
  await page.goto(address);
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: /^Backup/ }).click();
  // The wait begins before the click that opens the chooser, or the event could pass unheard.
  // Awaiting it here would hang, as nothing has been clicked yet.
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: /^Restore from a file/ }).click();
  await (await chooser).setFiles({ name: backup.name, mimeType: backup.type, buffer });
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  // A large log gets up to five minutes.
  await page.getByText('Your games and plays are ready').waitFor({ timeout: 300_000 });
  await page.close();
}
