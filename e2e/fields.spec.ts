/*
 * Follows a custom field from its making to the statistics. A play is logged with a winner, a
 * field with a list of values is made for its players, and each player gets a value. The
 * statistics must then count wins by value, and a change that is cancelled must leave the value
 * alone. Each step builds on what the one before has saved.
 */
import { expect, type Page, test } from './test';
import { expectAccessible, logFirstPlay, tap } from './user';

/**
 * Needs the page of a field whose type is a list of values.
 */
async function addValue(page: Page, value: string) {
  // Names match in part unless `exact` is set, so "Add" would also fit "Add custom field".
  await page.getByRole('main').getByRole('button', { name: 'Add', exact: true }).tap();
  await page.getByRole('dialog').getByRole('textbox').fill(value);
  await tap(page.getByRole('dialog'), 'OK');
  // Waits for the dialog to go, or the next call could fill in the one that is just closing.
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

test('the statistics tell who wins with which faction', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bo'], { winner: 'Ana' });
  await page.getByRole('tab', { name: 'Details' }).tap();
  await tap(page, 'Add custom field');
  await expect(page.getByRole('heading', { level: 1, name: 'Custom fields' })).toBeVisible();
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'New field for the players of a play' }).tap();
  await page.getByRole('textbox', { name: 'Name', exact: true }).fill('Faction');
  await page.getByRole('heading', { level: 2, name: /Type of value/ }).tap();
  await tap(page, 'Type of value: Text');
  await tap(page.getByRole('dialog'), 'List of values');
  await addValue(page, 'Elves');
  await addValue(page, 'Orcs');
  await expectAccessible(page);
  await tap(page, 'Add custom field');
  await page.getByRole('tab', { name: 'For players' }).tap();
  await expect(page.getByRole('button', { name: /^Faction/ })).toBeVisible();
  await expectAccessible(page);

  // Back on the play, the field waits for its values.
  await tap(page, 'Back');
  await tap(page, 'Add custom field');
  await expect(page.getByRole('tab', { name: 'For plays', selected: true })).toBeVisible();
  await tap(page, 'Back');
  await page.getByRole('tab', { name: 'Players' }).tap();
  // Ana won, so Orcs should show 1 win of 1 and Elves 0 of 1. The place is part of the name of
  // each button.
  for (const [player, faction] of [
    ['1st Ana', 'Orcs'],
    ['2nd Bo', 'Elves'],
  ] as const) {
    await page.getByRole('main').getByRole('button', { name: player }).tap();
    await page
      .getByRole('dialog')
      .getByRole('button', { name: /^Faction/ })
      .tap();
    // The values open in a second dialog above that of the player, so the last one is meant.
    await tap(page.getByRole('dialog').last(), faction);
    // One dialog left means that the values are closed and that of the player is still open. Only
    // then is there a single OK to tap.
    await expect(page.getByRole('dialog')).toHaveCount(1);
    await tap(page.getByRole('dialog'), 'OK');
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }
  await page.getByRole('tab', { name: 'Stats' }).tap();
  await expect(page.getByRole('button', { name: /^Ana.*Won 1 of 1/ })).toBeVisible();
  await tap(page, 'Custom fields');
  const orcs = page.getByRole('region').or(page.locator('section')).filter({ hasText: 'Orcs' });
  await expect(orcs).toContainText('Won 1 of 1');
  await expect(page.locator('section').filter({ hasText: 'Elves' })).toContainText('Won 0 of 1');

  await page.getByRole('tab', { name: 'Players' }).tap();
  await page.getByRole('main').getByRole('button', { name: '2nd Bo' }).tap();
  // Looked up at each use, so it also fits the dialog that is opened again after Cancel.
  const field = page.getByRole('dialog').getByRole('button', { name: /^Faction/ });
  await field.tap();
  await tap(page.getByRole('dialog').last(), 'No information');
  await expect(field).toHaveText(/No information/);
  await tap(page.getByRole('dialog'), 'Cancel');
  await page.getByRole('main').getByRole('button', { name: '2nd Bo' }).tap();
  // Elves is still there: the choice of "No information" was shown in the dialog but went away
  // with it.
  await expect(field).toHaveText(/Elves/);
});
