/*
 * Follows the draft of notes, that is, text in the editor that nobody has saved yet. It has to
 * come back after a killed browser, appear in a second window and survive a failed save. It is
 * gone once somebody confirms leaving. Each test logs a play first, since the editor is reached
 * from a page with notes.
 */
import { KilledBrowser } from './killed_browser';
import { expect, type Page, test } from './test';
import { expectAccessible, logFirstPlay, setFull, tap, toSection } from './user';

const field = (page: Page) => page.getByRole('dialog').getByRole('textbox');

async function openEditor(page: Page) {
  await page.getByRole('tab', { name: 'Notes' }).tap();
  await tap(page, /^(Edit|Write notes)$/);
}

async function openLastPlay(page: Page) {
  await toSection(page, 'Plays');
  await tap(page, /^Backgammon Today/);
}

test('notes that are being written outlive the application', async () => {
  const browser = new KilledBrowser();
  const page = await browser.open('/');
  await logFirstPlay(page, 'Backgammon', ['Ana']);
  await openEditor(page);
  await field(page).fill('It rained, ');
  // Typed key by key right before the kill, so the draft must keep up with the typing and not wait
  // for a save.
  await field(page).pressSequentially('and Ana won.');
  await browser.kill();

  const next = await browser.open('/');
  await openLastPlay(next);
  await openEditor(next);
  await expect(field(next)).toHaveValue('It rained, and Ana won.');
  // The editor showed a draft so far; only this makes it part of the play.
  await tap(next, 'Save');
  await expect(next.getByRole('main')).toContainText('It rained, and Ana won.');
  await browser.remove();
});

test('notes that are being written come along to another window', async ({ page, context }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana']);
  await openEditor(page);
  await field(page).fill('It rained.');

  const other = await context.newPage();
  await other.goto('/');
  // The first window is still open, so the second has to take over before it can be used.
  await tap(other, 'Use it here');
  await openLastPlay(other);
  await openEditor(other);
  await expect(field(other)).toHaveValue('It rained.');
});

test('notes stay in their editor while the device is full, until they are given up', async ({
  page,
}) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana']);
  await tap(page, 'Backgammon');
  await openEditor(page);
  await field(page).fill('A die is missing.');
  await setFull(page, true);
  await tap(page, 'Save');
  await expect(page.getByText('this device seems to be full')).toBeVisible();
  await expect(field(page)).toHaveValue('A die is missing.');
  await expectAccessible(page);

  // There is room again, so the text disappears because of "Leave" and not because it could not be
  // stored.
  await setFull(page, false);
  await page.goBack();
  await tap(page.getByRole('dialog', { name: 'Leave without saving?' }), 'Leave');
  await openEditor(page);
  await expect(field(page)).toHaveValue('');
});
