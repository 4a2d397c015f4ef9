/*
 * Plays through the life of one league, starting from an imported log with two games and two
 * players. The league is set up in a form, gets one play that Bo wins, and is complete with it.
 * Raising the number of wanted plays opens it again, and the list of leagues then shows it as half
 * done.
 */
import { testBackup } from '../src/services/backup/test_backup';
import { expect, test } from './test';
import { expectAccessible, restore, tap, toSection } from './user';

test('a league is founded, and its standings follow the scores of its plays', async ({ page }) => {
  await restore(
    page,
    testBackup({
      games: [{ name: 'Backgammon', averageweight: 2 }, { name: 'Mancala' }],
      players: [{ name: 'Ana' }, { name: 'Bo' }],
    }),
  );
  await toSection(page, 'More');
  await page.getByRole('button', { name: /^Leagues/ }).tap();
  await page.getByRole('button', { name: 'New league' }).first().tap();
  await page.getByRole('textbox', { name: 'Name' }).fill('Winter league');
  await page.getByRole('heading', { name: /Games/ }).tap();
  await tap(page, 'Choose games');
  await page.getByRole('checkbox', { name: 'Backgammon' }).tap();
  await tap(page, 'OK');
  await page.getByRole('heading', { name: /Players/ }).tap();
  await tap(page, 'Choose players');
  await page.getByRole('checkbox', { name: 'Ana' }).tap();
  await page.getByRole('checkbox', { name: 'Bo' }).tap();
  await tap(page, 'OK');
  await expectAccessible(page);
  await tap(page, 'Start league');

  await tap(page, /^Winter league/);
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Log a play' }).tap();
  await tap(page.getByRole('dialog'), /^Backgammon/);
  await page.getByRole('checkbox', { name: /Bo/ }).tap();
  await page.goBack();
  // A list given to toHaveText checks number and order as well: exactly two rows, with Bo above
  // Ana, who gets 3 points without being ticked.
  await expect(page.getByRole('button', { name: / pts$/ })).toHaveText([
    /1st\s*Bo\s*5 pts/,
    /2nd\s*Ana\s*3 pts/,
  ]);
  await expect(page.getByText('Completed')).toBeVisible();
  await expectAccessible(page);

  // It wants a second play of the game.
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Edit' }).tap();
  // One step to the right raises the wanted plays from 1 to 2. The tick for completion has to
  // vanish by itself, as nobody removes it here.
  await page.getByRole('slider').press('ArrowRight');
  await expect(page.getByRole('checkbox', { name: 'Mark as completed' })).not.toBeChecked();
  await tap(page.getByRole('dialog'), 'OK');
  await expect(page.getByText('Completed')).toBeHidden();
  await tap(page, 'Back');
  // One of two wanted plays is logged: 1 / 2 = 50%.
  await expect(page.getByRole('button', { name: /^Winter league/ })).toContainText('50%');
});
