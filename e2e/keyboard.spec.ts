/*
 * Uses the app by keyboard, and in the last test by single taps, and checks where the focus goes
 * after each step. Helpers press a key until a control of a given name is reached, so a test fails
 * if something can't be reached or the focus gets lost. The checks on focus are also what paces
 * the tests: typing starts only when the right field is ready for it.
 */
import { testBackup } from '../src/services/backup/test_backup';
import { expect, type Page, test } from './test';
import { logFirstPlay, restore, tap, toListed } from './user';

/** Presses a key until the control of that name has the focus, as somebody does who sees nothing. */
async function reach(page: Page, name: string | RegExp, key = 'Tab') {
  // Matches only while the focused element is itself a button, menu item or checkbox of that name,
  // so counting it tells whether the goal is reached.
  const control = page.locator(':focus').and(
    page
      .getByRole('button', { name, exact: true })
      .or(page.getByRole('menuitem', { name, exact: true }))
      .or(page.getByRole('checkbox', { name, exact: true })),
  );
  // Looks before each press: a control that already has the focus gets no key at all. After 40
  // presses it gives up, and the check below then fails.
  for (let step = 0; step < 40 && (await control.count()) === 0; step++) {
    await page.keyboard.press(key);
  }
  await expect(control).toBeFocused();
}

/**
 * Moves to the control with the given key, Tab unless told otherwise, and then presses Enter on
 * it.
 */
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
  // The section follows its bar: nobody has to go through the whole list to leave it.
  await reach(page, 'More');
  // "More" is in the bar, and a single Tab from there has to land inside the section.
  await page.keyboard.press('Tab');
  await expect(page.getByRole('main').locator(':focus')).toHaveCount(1);
  await press(page, 'New play');
  await expect(page.getByRole('dialog')).toBeFocused();
  await press(page, 'Create game');
  await expect(page.getByRole('textbox', { name: 'Game name' })).toBeFocused();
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
    // A player created from within the dialog is chosen right away, without another key.
    await expect(page.getByRole('checkbox', { name })).toBeChecked();
  }
  await press(page, 'OK');
  await press(page, 'Save');
  await expectPage(page, 'Backgammon');

  await press(page, 'Enter scores');
  await expect(page.getByRole('group', { name: 'Points: Ana' })).toBeFocused();
  await page.keyboard.type('42');
  // Enter confirms the points of Ana and moves on to Bob.
  await page.keyboard.press('Enter');
  await expect(page.getByRole('group', { name: 'Points: Bob' })).toBeFocused();
  // As with a switch, which sends nothing but these two keys.
  for (const key of ['1', '7', 'OK']) await press(page, key);
  // The dialog about the winner opens with the focus on OK, so one more Enter accepts what it
  // proposes.
  await expect(page.getByRole('dialog', { name: 'Who won?' }).locator(':focus')).toHaveText('OK');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('main')).toContainText('42 pts');
  // The focus is back on the button that opened the scores, which has a new name now that there
  // are some.
  await expect(page.getByRole('button', { name: 'Edit scores' })).toBeFocused();

  await press(page, 'More options');
  // Arrow keys move within a menu, and going up looks for the entry from its end. The second
  // "Delete" is the button that confirms.
  await press(page, 'Delete', 'ArrowUp');
  await press(page, 'Delete');
  await expect(page).toHaveTitle('Plays – Ludorin');
  // The page of the deleted play is gone, so the focus needs a new place in the list.
  await expect(page.getByRole('button', { name: 'New play' })).toBeFocused();
});

test('a search says what it has found, and after a deletion one goes on from what has moved up', async ({
  page,
}) => {
  // "i" is in Attic and Bistro but not in Club, which makes the two found below; "ix" is in none
  // of them.
  const locations = ['Attic', 'Bistro', 'Club'].map(name => ({ name }));
  await restore(page, testBackup({ locations }));
  await toListed(page, 'Locations');
  const search = page.getByRole('searchbox').filter({ visible: true });
  const answer = page.getByRole('search').filter({ visible: true }).getByRole('status');
  await search.fill('i');
  await expect(answer).toHaveText('Found: 2');
  // Enter moves the focus to the answer, and the next Tab goes on into the results.
  await search.press('Enter');
  await expect(answer).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('main').locator(':focus')).toHaveCount(1);
  await search.fill('ix');
  await expect(answer).toHaveText('Nothing found');
  await tap(page, 'Clear search');
  await expect(answer).toBeEmpty();
  await tap(page.getByRole('main'), /^Bistro/);
  await expectPage(page, 'Bistro');
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Delete' }).tap();
  await tap(page.getByRole('dialog'), 'Delete');
  // Club has taken the place of Bistro, and with it the focus.
  await expect(page.getByRole('button', { name: /^Club/ })).toBeFocused();
  await expect(page).toHaveTitle('Locations – Ludorin');
  // The list of all sections, from which this one was opened.
  await page.goBack();
  await expect(page.getByRole('button', { name: /^Locations/ })).toBeFocused();
});

test('the shortcuts of the browser neither choose a day nor move the focus', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana']);
  const tab = page.getByRole('tab', { selected: true });
  // Alt with an arrow belongs to the browser, which goes back or forward with it. The tabs use the
  // plain arrows, and must not take these for them.
  await tab.press('Alt+ArrowRight');
  await expect(tab).toBeFocused();
  await tap(page, /^Date and time/);
  const day = page.getByRole('dialog').locator('[aria-pressed=true]');
  await day.press('Alt+ArrowLeft');
  // Today is still the chosen day, though the plain arrow would have moved away from it.
  await expect(day).toHaveAccessibleName('Today');
});

test.describe('while the log is being opened', () => {
  // It would answer for the server.
  test.use({ serviceWorkers: 'block' });

  // Holds back a file that the app needs to open the log, presses Enter twice in that time, and
  // then lets the file through. The first press has to be remembered and the second ignored.
  test('the enter key pressed twice on "New play" does not repeat the last play', async ({
    page,
  }) => {
    await page.goto('/');
    await logFirstPlay(page, 'Backgammon', ['Ana']);
    // The next start shows the home page as it was last seen.
    const button = page.getByRole('button', { name: 'New play' });
    await page.goto('/');
    await expect(button).toBeVisible();
    let open = () => {};
    const isOpen = new Promise<void>(resolve => {
      open = resolve;
    });
    // Set before the page is loaded, so that the request is already held when it comes.
    await page.route('**/*.wasm', route => isOpen.then(() => route.continue()));
    await page.goto('/');
    await button.press('Enter');
    // The first press is waiting for the log. Only now does the second one come, as from an
    // impatient user.
    await expect(button).toHaveAttribute('aria-busy', 'true');
    await page.keyboard.press('Enter');
    await expect(button).toBeFocused();
    open();
    await expect(page.getByRole('dialog', { name: 'Games' })).toBeFocused();
    // Without the route the next start opens the log at its usual speed.
    await page.unrouteAll();
    await page.goto('/');
    await toListed(page, 'Players');
    // Still the one play from the beginning: a repeated one would make it two.
    await expect(page.getByRole('button', { name: /^Ana/ })).toContainText('1 play');
  });
});

test('a list is put in order with taps alone, and says where an entry has gone', async ({
  page,
}) => {
  await page.goto('/');
  await tap(page, 'Settings');
  await tap(page, /^Customisation/);
  await tap(page, /^Reorder sections/);
  await tap(page, 'Move: Players');
  await tap(page.getByRole('dialog'), 'Move down');
  // Meant for screen readers, so it is in the document but need not be visible.
  await expect(page.getByText(/^Players: \d+ \/ \d+$/)).toBeAttached();
  // The focus stays with the entry that was moved, so that it can be moved on from there.
  await expect(page.getByRole('button', { name: 'Move: Players' })).toBeFocused();
});
