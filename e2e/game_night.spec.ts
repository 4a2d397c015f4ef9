/*
 * Plays through one game night against the address that also has BGG behind it. A restored backup
 * brings the meeting and its first game; the test starts the meeting, logs a play of that game and
 * one of a game found by search, and finishes the night. The steps build on each other: the count
 * of plays goes from 1 to 2, and the meeting then lists both games.
 */
import { addressWithBgg } from '../playwright.config';
import { testBackup } from '../src/services/backup/test_backup';
import { expect, test } from './test';
import { expectAccessible, restore, tap } from './user';

test.use({ baseURL: addressWithBgg });

test('on a game night a play takes two taps, also of a game that only BGG knows', async ({
  page,
}) => {
  // The lists name rows of the backup below by their place, counted from 1: '1,2' are Ana and Bo,
  // '1' is Backgammon.
  const night = { players: '1,2', games: '1', active: 0, finished: 0 };
  await restore(
    page,
    testBackup({
      games: [{ name: 'Backgammon' }],
      players: [{ name: 'Ana' }, { name: 'Bo' }],
      mettings: [{ name: 'Friday', ...night }],
    }),
  );
  await tap(page, /^Start/);
  await tap(page.getByRole('dialog'), /^Friday/);

  await tap(page, 'New play');
  await tap(page.getByRole('dialog'), 'Backgammon');
  await expect(page.getByRole('heading', { level: 1, name: 'Backgammon' })).toBeVisible();
  await expect(page.getByRole('checkbox', { name: /Ana/ })).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Plays so far: 1')).toBeVisible();

  await tap(page, 'New play');
  await page.getByRole('dialog').getByRole('searchbox').fill('the ');
  // The log holds only Backgammon, so a name that begins with "The " has to come from BGG.
  await page.getByRole('dialog').getByRole('button', { name: /^The / }).first().tap();
  await expect(page.getByRole('heading', { level: 1, name: /^The / })).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Plays so far: 2')).toBeVisible();

  await tap(page, 'Friday');
  await expect(page.getByRole('tab', { name: '2 games' })).toBeVisible();
  await expectAccessible(page);
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Finish' }).tap();
  await tap(page, 'OK');
  await expect(page.getByText('Finished', { exact: true })).toBeVisible();
  await tap(page, 'Back');
  await expect(page.getByRole('heading', { name: 'Latest plays' })).toBeVisible();
});
