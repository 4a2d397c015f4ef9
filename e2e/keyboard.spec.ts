import { expect, type Page, test } from '@playwright/test';
import { testBackup } from '../src/services/backup/test_backup';
import { restore, tap, toListed } from './user';

/** Presses a key until the control of that name has the focus, as somebody does who sees nothing. */
async function reach(page: Page, name: string | RegExp, key = 'Tab') {
  const control = page.locator(':focus').and(
    page
      .getByRole('button', { name, exact: true })
      .or(page.getByRole('menuitem', { name, exact: true }))
      .or(page.getByRole('checkbox', { name, exact: true })),
  );
  for (let step = 0; step < 40 && (await control.count()) === 0; step++) {
    await page.keyboard.press(key);
  }
  await expect(control).toBeFocused();
}

async function press(page: Page, name: string | RegExp, key = 'Tab') {
  await reach(page, name, key);
  await page.keyboard.press('Enter');
}

/** A page says its name when it opens, and goes on from its heading. */
async function expectPage(page: Page, name: string) {
  await expect(page.getByRole('heading', { level: 1, name, exact: true })).toBeFocused();
  await expect(page).toHaveTitle(`${name} – Ludorin`);
}

test('a play is logged, corrected and deleted by keyboard alone', async ({ page }) => {
  await page.goto('/');
  await press(page, /Plays/);
  await expect(page).toHaveTitle('Plays – Ludorin');
  await press(page, 'New play');
  await expect(page.getByRole('dialog')).toBeFocused();
  await press(page, 'Create a game');
  await expect(page.getByRole('textbox', { name: 'Name of the game' })).toBeFocused();
  await page.keyboard.type('Backgammon');
  await page.keyboard.press('Enter');
  await expectPage(page, 'New play');
  await press(page, /Players/);
  await press(page, 'Choose players');
  await expect(page.getByRole('dialog')).toBeFocused();
  for (const name of ['Ana', 'Bob']) {
    await press(page, 'New player');
    await expect(page.getByRole('textbox', { name: 'Name', exact: true })).toBeFocused();
    await page.keyboard.type(name);
    await page.keyboard.press('Enter');
    await expect(page.getByRole('checkbox', { name })).toBeChecked();
  }
  await press(page, 'OK');
  await press(page, 'Log a play');
  await expectPage(page, 'Backgammon');

  await press(page, 'Enter the scores');
  for (const [name, points] of [
    ['Ana', '42'],
    ['Bob', '17'],
  ] as const) {
    await expect(page.getByRole('group', { name: `Points: ${name}` })).toBeFocused();
    await page.keyboard.type(points);
    await page.keyboard.press('Enter');
  }
  await press(page, 'OK');
  await expect(page.getByRole('main')).toContainText('42 pts');
  await expect(page.getByRole('button', { name: 'Change the scores' })).toBeFocused();

  await press(page, 'More options');
  await press(page, 'Delete', 'ArrowUp');
  await press(page, 'Delete');
  await expect(page).toHaveTitle('Plays – Ludorin');
  await expect(page.getByRole('button', { name: 'New play' })).toBeFocused();
});

test('a search says what it has found, and after a deletion one goes on from what has moved up', async ({
  page,
}) => {
  const locations = ['Attic', 'Bistro', 'Club'].map(name => ({ name }));
  await restore(page, testBackup({ locations }));
  await toListed(page, 'Locations');
  const search = page.getByRole('searchbox').filter({ visible: true });
  const answer = page.getByRole('search').filter({ visible: true }).getByRole('status');
  await search.fill('i');
  await expect(answer).toHaveText('Found: 2');
  await search.fill('ix');
  await expect(answer).toHaveText('Nothing found');
  await tap(page, 'Clear the search');
  await expect(answer).toBeEmpty();
  await tap(page.getByRole('main'), /^Bistro/);
  await expectPage(page, 'Bistro');
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Delete' }).tap();
  await tap(page.getByRole('dialog'), 'Delete');
  await expect(page.getByRole('button', { name: /^Club/ })).toBeFocused();
  await expect(page).toHaveTitle('Locations – Ludorin');
  // The list of all sections, from which this one was opened.
  await page.goBack();
  await expect(page.getByRole('button', { name: /^Locations/ })).toBeFocused();
});
