/*
 * Walks through challenges and the comparison of players as a user would. The first test follows
 * one challenge from choosing who “you” are to its deletion, and its progress comes from plays
 * logged before and after it was made. The second picks two players from a demo log and loads the
 * page anew to see whether the choice is kept.
 */
import { now } from '../src/extensions/date_time';
import { createDemoLog } from '../src/services/demo/demo_log';
import { expect, test } from './test';
import { expectAccessible, logFirstPlay, restore, tap, toListed } from './user';

test('a challenge says what it needs, and follows the plays of its owner', async ({ page }) => {
  await page.goto('/');
  // This play, logged before there is a challenge, later counts as the first of two.
  await logFirstPlay(page, 'Harbour', ['Ana', 'Bob']);
  await page.goBack();
  await toListed(page, 'Challenges');
  await expectAccessible(page);
  await tap(page, 'Choose yourself');
  await page.getByRole('dialog').getByRole('button', { name: 'Ana' }).tap();
  await expect(page.getByText('You are Ana')).toBeVisible();

  await page.getByRole('button', { name: 'New challenge' }).first().tap();
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^By mechanic/ })
    .tap();
  await expect(page.getByText(/^Mechanics come from BGG/)).toBeVisible();
  await tap(page, 'Sign in to BGG');
  await expect(page.getByRole('dialog', { name: 'Terms and privacy' })).toBeVisible();
  // Exactly one dialog means that the one for choosing a challenge has closed and doesn't lie
  // under the terms.
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await page.goBack();

  await page.getByRole('button', { name: 'New challenge' }).first().tap();
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^Number of plays/ })
    .tap();
  await page.getByRole('textbox', { name: 'Plays' }).fill('2');
  // A number of plays alone isn't enough to start: the period is still open.
  await expect(page.getByRole('button', { name: 'Start challenge' })).toBeDisabled();
  await page.getByRole('heading', { name: /Period/ }).tap();
  await page.getByRole('button', { name: /^First day/ }).tap();
  await expect(page.getByRole('heading', { name: 'First day' })).toBeVisible();
  await tap(page.getByRole('dialog'), 'OK');
  // The question for the last day follows by itself after the first day is confirmed.
  await expect(page.getByRole('heading', { name: 'Last day' })).toBeVisible();
  await tap(page.getByRole('dialog'), 'OK');
  await expectAccessible(page);
  await tap(page, 'Start challenge');

  const challenge = page.getByRole('button', { name: /Log 2 plays/ });
  // One of the two plays is there already: 1 / 2 = 50%.
  await expect(challenge).toContainText('50%');
  await expectAccessible(page);
  await challenge.tap();
  await expect(page.getByText('Played 1 of 2')).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('button', { name: /Harbour/ }).tap();
  await expect(page.getByRole('heading', { level: 1, name: 'Harbour' })).toBeVisible();
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Log a play' }).tap();
  await tap(page, 'Save');
  await expect(page.getByRole('tab', { name: 'Players' })).toBeVisible();
  // The first step back leads from the new play to the game, the second from the game to the
  // challenge.
  await page.goBack();
  await page.goBack();
  await expect(page.getByText('Played 2 of 2')).toBeVisible();
  await expect(page.getByText('Done!')).toBeVisible();

  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Edit' }).tap();
  await page.getByRole('textbox', { name: 'Name' }).fill('Two evenings');
  await tap(page, 'Save');
  await expect(page.getByRole('heading', { level: 1, name: 'Two evenings' })).toBeVisible();
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Delete' }).tap();
  await tap(page.getByRole('dialog'), 'Delete');
  // Deleting leads back to the list, where the chosen player is still known.
  await expect(page.getByText('You are Ana')).toBeVisible();
});

test('players stay compared after a restart', async ({ page }) => {
  await restore(page, createDemoLog({ plays: 200, lastDay: now() }));
  await toListed(page, 'Compare players');
  await page.getByRole('button', { name: 'Choose players' }).first().tap();
  for (const name of ['Robin', 'Sven']) {
    await page.getByRole('searchbox').fill(name);
    await page.getByRole('checkbox', { name }).tap();
  }
  await tap(page.getByRole('dialog'), 'OK');
  const heading = page.getByRole('heading', { name: 'Robin, Sven' });
  await expect(heading).toBeVisible();
  // One line of wins for each of the two players. The pattern takes “1 win” as well as “2 wins”.
  await expect(page.getByText(/^\d+ wins?$/)).toHaveCount(2);
  await expectAccessible(page);
  await page.reload();
  await toListed(page, 'Compare players');
  // A locator searches anew each time it is used, so the one from before the reload still serves.
  await expect(heading).toBeVisible();
});
