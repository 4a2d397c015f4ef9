import AxeBuilder from '@axe-core/playwright';
import { expect, type Page, test } from '@playwright/test';
import { logFirstPlay, tap } from './log_play';

const expectAccessible = async (page: Page) =>
  expect((await new AxeBuilder({ page }).analyze()).violations).toEqual([]);

/** The rows of the result, from the best on. */
const results = (page: Page) =>
  page
    .getByRole('main')
    .getByRole('listitem')
    .filter({ has: page.getByRole('checkbox') });

test('scores, winners and facts of a play stay as they were entered', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob', 'Carla']);

  await tap(page, 'Enter the scores');
  for (const score of ['10', '7+3', '8']) {
    for (const key of score) await tap(page.getByRole('dialog'), key);
    await tap(page.getByRole('dialog'), 'OK');
  }
  await expect(page.getByRole('dialog', { name: 'Who won?' })).toBeVisible();
  await expect(page.getByRole('dialog').getByRole('checkbox', { checked: true })).toHaveCount(2);
  await expectAccessible(page);
  await tap(page.getByRole('dialog'), 'OK');
  await expect(page.getByRole('dialog')).toBeHidden();
  const expected = [/1st.*Ana.*10 pts/, /1st.*Bob.*10 pts/, /2nd.*Carla.*8 pts/];
  await expect(results(page)).toHaveText(expected);
  await expectAccessible(page);

  await page.getByRole('tab', { name: 'Details' }).tap();
  await tap(page, 'Played at the table');
  await tap(page, 'Times played: 1');
  await page.getByRole('textbox').fill('3');
  await tap(page, 'OK');
  await expect(page.getByText('Times played: 3')).toBeVisible();
  await expectAccessible(page);

  await page.reload();
  await page
    .getByRole('button', { name: /Backgammon/ })
    .first()
    .tap();
  await expect(results(page)).toHaveText(expected);
  await page.getByRole('tab', { name: 'Details' }).tap();
  await expect(page.getByText('Played online')).toBeVisible();
  await expect(page.getByText('Times played: 3')).toBeVisible();
});
