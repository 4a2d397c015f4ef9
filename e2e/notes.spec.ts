import { KilledBrowser } from './killed_browser';
import { expect, type Page, test } from './test';
import { expectAccessible, logFirstPlay, tap, toSection } from './user';

const openNotes = (page: Page) => page.getByRole('tab', { name: 'Notes' }).tap();
const field = (page: Page) => page.getByRole('dialog').getByRole('textbox');

test('notes of a play are there again after the phone has ended the application', async () => {
  const browser = new KilledBrowser();
  const page = await browser.open('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await openNotes(page);
  await tap(page, 'Edit');
  await field(page).fill('It rained, ');
  await field(page).pressSequentially('and Ana won.');
  await browser.kill();

  const next = await browser.open('/');
  await toSection(next, 'Plays');
  await tap(next, /^Backgammon Today/);
  await openNotes(next);
  await tap(next, 'Edit');
  await expect(field(next)).toHaveValue('It rained, and Ana won.');
  await tap(next, 'Save');
  await expect(next.getByRole('main')).toContainText('It rained, and Ana won.');

  // What was given up does not come back.
  await tap(next, 'Edit');
  await field(next).fill('Nothing happened.');
  await next.goBack();
  await tap(next.getByRole('dialog', { name: 'Leave without saving?' }), 'Leave');
  await tap(next, 'Edit');
  await expect(field(next)).toHaveValue('It rained, and Ana won.');
  await browser.remove();
});

test('notes of a game stay in their editor on a full device, and come back when another window takes over', async ({
  page,
  context,
}) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  const openGame = async (on: Page) => {
    await on.getByRole('heading', { level: 1 }).getByRole('button').tap();
    await openNotes(on);
  };
  await openGame(page);
  await tap(page, 'Write notes');
  await field(page).fill('A die is missing.');

  const devTools = await context.newCDPSession(page);
  const { origin } = new URL(page.url());
  await devTools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1 });
  await field(page).fill('A die is missing, and it is a red one.');
  await tap(page, 'Save');
  await expect(page.getByText('this device seems to be full')).toBeVisible();
  await expect(field(page)).toHaveValue('A die is missing, and it is a red one.');
  await expectAccessible(page);
  await devTools.send('Storage.overrideQuotaForOrigin', { origin });
  await field(page).fill('A red die is missing.');

  const other = await context.newPage();
  await other.goto('/');
  await tap(other, 'Use it here');
  await toSection(other, 'Plays');
  await tap(other, /^Backgammon Today/);
  await openGame(other);
  await tap(other, 'Write notes');
  await expect(field(other)).toHaveValue('A red die is missing.');
});
