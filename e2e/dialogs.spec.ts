/*
 * Checks how sheets and dialogs behave on small screens, with a keyboard and when they are closed.
 * Each test builds a small log, by hand or from a backup, and opens the dialogs that matter. A
 * shrunken viewport stands for the space an open keyboard leaves. Other tests follow the focus, or
 * leave a dialog halfway to see that nothing typed or chosen is lost without a question.
 */
import { testBackup } from '../src/services/backup/test_backup';
import { expect, test } from './test';
import { expectAccessible, logFirstPlay, restore, tap, toListed, toSection } from './user';

test('players change their team with one tap, also while the keyboard is open', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob', 'Carla']);
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: /players/i }).tap();
  const sheet = page.getByRole('dialog', { name: /selected$/ });
  await sheet.getByRole('checkbox', { name: 'Teams' }).tap();
  // The team marked here is the one that a tapped player joins, so a single tap on Carla moves her
  // later.
  await sheet.getByRole('radio', { name: 'Team 2' }).tap();
  await expectAccessible(page);

  // A phone's keyboard leaves about this height.
  await page.setViewportSize({ width: 360, height: 400 });
  await sheet.getByRole('searchbox').fill('a');
  for (const name of [/^Ana/, /^Carla/]) {
    // A ratio of 1 means that the whole row must be visible, not just its edge.
    await expect(sheet.getByRole('checkbox', { name })).toBeInViewport({ ratio: 1 });
  }
  await sheet.getByRole('checkbox', { name: /^Carla/ }).tap();
  await tap(sheet, 'Close');
  // Closing with changes asks first. Cancel returns to the sheet with Carla's new team, which OK
  // then saves.
  await tap(page, 'Cancel');
  await tap(sheet, 'OK');
  await expect(page.getByRole('button', { name: 'Team 2 Bob, Carla' })).toBeVisible();
});

test('a score is given up for a team only when the user agrees', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await tap(page, 'Enter scores');
  await tap(page.getByRole('dialog', { name: 'Ana' }), '7');
  await tap(page.getByRole('dialog'), /^Bob/);
  await tap(page.getByRole('dialog', { name: 'Bob' }), '9');
  // Leaving the scores brings up the question about the winner, which has to be answered before
  // the play can be used.
  await page.goBack();
  await tap(page.getByRole('dialog', { name: 'Who won?' }), 'OK');
  const sheet = page.getByRole('dialog', { name: /selected$/ });
  const choosePlayers = async () => {
    await tap(page, 'More options');
    await page.getByRole('menuitem', { name: /players/i }).tap();
  };
  await choosePlayers();
  await sheet.getByRole('checkbox', { name: 'Teams' }).tap();
  await tap(sheet, 'OK');
  const teams = page.getByRole('main').getByRole('listitem').filter({ hasText: 'Team' });
  // The order counts as well: the team with 9 points stands before the one with 7.
  await expect(teams).toHaveText([/Team 2.*Bob.*9 pts/, /Team 1.*Ana.*7 pts/]);

  await choosePlayers();
  // With Team 1 marked, the tap moves Bob into Ana's team. A team has one score, so his 9 would
  // give way to its 7.
  await sheet.getByRole('checkbox', { name: /^Bob/ }).tap();
  await tap(sheet, 'OK');
  const question = page.getByRole('dialog', { name: 'One score per team' });
  await expect(question).toContainText('Bob: 9 → 7');
  // Cancel leads back to the sheet and keeps the choice, so the next OK asks the same question
  // again.
  await tap(question, 'Cancel');
  await tap(sheet, 'OK');
  await tap(question, 'OK');
  // A list with one pattern also demands that there is just one team left.
  await expect(teams).toHaveText([/Team 1.*Ana, Bob.*7 pts/]);
});

test('beside the keyboard of a small phone one sees the field, what was found, and OK', async ({
  page,
}) => {
  const players = ['Ana', 'Anders', 'Anna', 'Bob'].map(name => ({ name }));
  await restore(page, testBackup({ games: [{ name: 'Backgammon' }], players }));
  await toSection(page, 'Plays');
  await tap(page, 'New play');
  await page.getByRole('dialog').getByRole('button', { name: 'Backgammon' }).tap();
  await page.getByRole('heading', { level: 2 }).filter({ hasText: 'Players' }).tap();
  await tap(page, 'Choose players');
  const sheet = page.getByRole('dialog', { name: /selected$/ });
  await sheet.getByRole('searchbox').fill('an');
  // At a height of 300 both a narrow and a wide screen are tried, as the layout has to fit either.
  for (const width of [360, 640]) {
    await page.setViewportSize({ width, height: 300 });
    const needed = [
      sheet.getByRole('button', { name: 'OK', exact: true }),
      ...['Ana', 'Anders', 'Anna'].map(name => sheet.getByRole('checkbox', { name })),
    ];
    for (const each of needed) await expect(each).toBeInViewport({ ratio: 1 });
  }
  await tap(sheet, 'New player');
  const dialog = page.getByRole('dialog', { name: 'New player' });
  // From the last field back to the first one, which has been scrolled away.
  for (const name of ['BGG username', 'Name']) {
    // Only the focus is set, without scrolling by the test. The dialog itself has to bring the
    // field, its label and OK into view, and keep them there when the width changes.
    await dialog.getByLabel(name, { exact: true }).focus();
    for (const width of [360, 640]) {
      await page.setViewportSize({ width, height: 300 });
      await expect(dialog.getByText(name, { exact: true })).toBeInViewport({ ratio: 1 });
      await expect(dialog.getByLabel(name, { exact: true })).toBeInViewport({ ratio: 1 });
      await expect(dialog.getByRole('button', { name: 'OK' })).toBeInViewport({ ratio: 1 });
    }
  }
});

test('a new player is ticked and scrolled into sight among many', async ({ page }) => {
  // The names run from Player 10 to Player 89.
  const players = Array.from({ length: 80 }, (_, i) => ({ name: `Player ${i + 10}` }));
  await restore(page, testBackup({ games: [{ name: 'Backgammon' }], players }));
  await toSection(page, 'Plays');
  await tap(page, 'New play');
  await page.getByRole('dialog').getByRole('button', { name: 'Backgammon' }).tap();
  await page.getByRole('heading', { level: 2 }).filter({ hasText: 'Players' }).tap();
  await tap(page, 'Choose players');
  const sheet = page.getByRole('dialog', { name: /selected$/ });
  // This finds Player 50 to Player 59. The new Player 555 fits the search, too, and has to be
  // scrolled to among them.
  await sheet.getByRole('searchbox').fill('Player 5');
  await tap(sheet, 'New player');
  await page.getByRole('dialog').last().getByRole('textbox').first().fill('Player 555');
  await tap(page.getByRole('dialog').last(), 'OK');
  await expect(sheet.getByRole('checkbox', { name: 'Player 555', checked: true })).toBeInViewport({
    ratio: 0.99,
  });
});

test('a period that begins with a chosen day is in force at once', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await page.goBack();
  await tap(page, 'Show as a list');
  await tap(page, 'Choose period and tags');
  await tap(page, 'From a date');
  // The suggested day is taken as it is. Confirming it must be enough, without another step to
  // apply the period.
  await tap(page, 'OK');
  await expect(page.getByRole('button', { name: /^Since \d+ \w+ \d{4}/ })).toBeVisible();
});

test('the keyboard’s focus returns to its place when a dialog or page closes', async ({ page }) => {
  await page.goto('/');
  const settings = page.getByRole('button', { name: 'Settings' });
  // The button is pressed by key and not tapped, since the focus has to be on it when the page
  // opens.
  await settings.press('Enter');
  const language = page.getByRole('button', { name: /^Language/ });
  await language.press('Enter');
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(language).toBeFocused();
  // The same must hold for a whole page: going back puts the focus on the button that opened it.
  await page.goBack();
  await expect(settings).toBeFocused();
});

test('closing the round menu puts the focus on its button', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  const menu = page.getByRole('button', { name: 'More options' });
  await menu.press('Enter');
  await expect(page.getByRole('menuitem').first()).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  // The menu item that opened the dialog has gone with the menu, so the focus can't return to it
  // and goes to the menu's button instead.
  await expect(menu).toBeFocused();
});

test('the keyboard stays in a sheet, and only the topmost dialog closes', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await page.goBack();
  await tap(page, 'New play');
  await page.getByRole('dialog').getByRole('button', { name: 'Backgammon' }).first().tap();
  await tap(page, 'Choose players');
  const sheet = page.getByRole('dialog', { name: /selected/i });
  const ana = sheet.getByRole('checkbox', { name: /^Ana/ });
  await ana.press('Space');
  await expect(ana).toBeChecked();
  for (let step = 0; step < 20; step++) {
    await page.keyboard.press('Tab');
    // Matches a focused element outside of dialogs. The body is left out, because it has the focus
    // when no element does.
    await expect(page.locator(':focus:not(body, [role=dialog] *)')).toHaveCount(0);
  }
  // A tap beside it would throw away what has been chosen.
  await page.touchscreen.tap(20, 400);
  await expect(page.getByRole('dialog')).toHaveCount(1);
  // Ana has been ticked, so Escape asks before it leaves. The second Escape closes only that
  // question, and the sheet below keeps the tick.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'Leave', exact: true })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await expect(ana).toBeChecked();
  // Screen readers go on from where they were, also after a tap.
  await tap(sheet, 'OK');
  await expect(page.getByRole('button', { name: 'Choose players' })).toBeFocused();
});

test('a tap beside a small dialog does not lose its input', async ({ page }) => {
  await page.goto('/');
  await toListed(page, 'Players');
  // An empty list has a second button for it.
  await page.getByRole('button', { name: 'New player' }).last().tap();
  const name = page.getByRole('dialog').getByRole('textbox').first();
  await name.fill('Zoe');
  await page.touchscreen.tap(20, 20);
  // The second dialog is the question whether to leave. The first one is still open under it.
  await expect(page.getByRole('dialog')).toHaveCount(2);
  await tap(page.getByRole('dialog').last(), 'Cancel');
  await expect(name).toHaveValue('Zoe');
  // A tap on this button is meant: nothing asks again.
  await tap(page.getByRole('dialog'), 'Cancel');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
