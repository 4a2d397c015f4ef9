/*
 * Tests the form for a new play where it could lose something or get in the way: without a
 * connection, after a killed browser, on a full device and on going back. Most tests first log a
 * play of Backgammon, because the offer of the same players needs an earlier one. A rule runs
 * through them: a form counts as begun once something in it was chosen or changed. From then on it
 * outlives a kill or a reload, and leaving it brings up a question; an untouched form goes away
 * silently.
 */
import { KilledBrowser } from './killed_browser';
import { expect, type Page, test } from './test';
import { addPlayers, expectAccessible, logFirstPlay, setFull, tap, toSection } from './user';

/**
 * Finds a step of the form by its heading. The step is part of the form, so a hidden heading also
 * tells that the form was left.
 */
const step = (page: Page, title: string) =>
  page.getByRole('main').getByRole('heading', { level: 2 }).filter({ hasText: title });

test('a newcomer logs a play without a connection', async ({ page, context }) => {
  await page.goto('/');
  // Going offline any earlier could leave the page without the files that the service worker
  // keeps.
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready;
  });
  // A page loaded before its service worker was active is normally not controlled by it. The
  // reload makes the worker answer for the page before the connection goes.
  await page.reload();
  await context.setOffline(true);
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob'], { winner: 'Ana' });
  await expect(page.getByText('Ana')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('button', { name: /^Backgammon Today/ })).toBeVisible();
});

test('a play with the players of the last one takes four taps', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob', 'Carla', 'Dan']);
  await page.goBack();

  // The counter starts after the first play is logged, so only the taps of the second one count.
  // It lives in the document: a full page load on the way would lose both the listener and the
  // number.
  await page.evaluate(() => {
    let taps = 0;
    const count = () => {
      taps += 1;
      document.body.dataset.taps = String(taps);
    };
    // Listening on the window in the capture phase counts a tap even if an element stops the event
    // further down.
    addEventListener('pointerdown', count, true);
  });
  await tap(page, 'New play');
  await expect(page.getByRole('dialog', { name: 'Games' })).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('dialog').getByRole('button', { name: 'Backgammon' }).first().tap();
  await tap(page, 'Same players as last time (4)');
  await expect(page.getByRole('checkbox')).toHaveCount(4);
  await expectAccessible(page);
  await tap(page, 'Save');
  await expect(page.getByText('Dan')).toBeVisible();
  // New play, Backgammon, the same players and Save make four.
  await expect(page.locator('body')).toHaveAttribute('data-taps', '4');
});

test('a play stands as soon as its page shows, even if the browser is killed', async () => {
  const browser = new KilledBrowser();
  await logFirstPlay(await browser.open('/'), 'Backgammon', ['Ana', 'Bob'], { winner: 'Bob' });
  // Nothing is awaited after the heading of the play has shown, so the play has to be stored by
  // then.
  await browser.kill();
  const page = await browser.open('/');
  await toSection(page, 'Plays');
  await tap(page, /^Backgammon Today/);
  // The locator must match a single element, so this also checks that Ana is not ticked.
  await expect(page.getByRole('checkbox', { checked: true })).toHaveAccessibleName('Winner: Bob');
  await browser.remove();
});

test('a begun play is still there after the phone has ended the application', async () => {
  const browser = new KilledBrowser();
  const page = await browser.open('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await page.goBack();
  await tap(page, 'New play');
  await page.getByRole('dialog').getByRole('button', { name: 'Backgammon' }).first().tap();
  await tap(page, 'Same players as last time (2)');
  // The last change before the kill, without a save, so the draft has to be stored as it is made.
  await page.getByRole('checkbox', { name: 'Bob' }).tap();
  await browser.kill();

  const next = await browser.open('/');
  // The start address leads straight back into the form; nobody opens it again.
  await expect(next.getByRole('checkbox', { name: 'Bob' })).toBeChecked();
  await tap(next, 'Save');
  await expect(next.getByRole('checkbox', { checked: true })).toHaveAccessibleName('Winner: Bob');
  await next.goBack();
  // A form in which nothing was chosen does not count as a begun play.
  await tap(next, 'New play');
  await expect(next.getByRole('dialog', { name: 'Games' })).toBeVisible();
  await browser.kill();
  const last = await browser.open('/');
  await toSection(last, 'Plays');
  // The first play and the one saved from the draft. The form that was left empty has added no
  // third.
  await expect(last.getByRole('button', { name: /^Backgammon Today/ })).toHaveCount(2);
  await browser.remove();
});

test('a device without room says so, and the play can be saved later', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await page.goBack();
  await tap(page, 'New play');
  await page.getByRole('dialog').getByRole('button', { name: 'Backgammon' }).first().tap();

  await setFull(page, true);
  await tap(page, 'Save');
  await expect(page.getByText('this device seems to be full')).toBeVisible();

  await setFull(page, false);
  // Nothing is entered again in between: the failed attempt has to leave the form as it was.
  await tap(page, 'Save');
  await expect(page.getByRole('heading', { level: 1, name: 'Backgammon' })).toBeVisible();
});

test('going back from a begun play or from changed notes asks first', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);

  await page.getByRole('tab', { name: 'Notes' }).tap();
  // The button has one name when there are notes and another when there are none.
  await tap(page, /^(Edit|Write notes)$/);
  await page.getByRole('textbox').fill('A close one');
  await tap(page, 'Close');
  await tap(page, 'Cancel');
  await expect(page.getByRole('textbox')).toHaveValue('A close one');
  await tap(page, 'Save');
  await expect(page.getByRole('main').getByText('A close one')).toBeVisible();
  await page.goBack();

  // First the form is left untouched, with the choice of a game closed, and "Back" asks nothing.
  // The second time players are chosen, still without a game, which is enough for the question.
  await tap(page, 'New play');
  await tap(page.getByRole('dialog'), 'Close');
  await tap(page, 'Back');
  await expect(step(page, 'Players')).toBeHidden();
  await tap(page, 'New play');
  await tap(page.getByRole('dialog'), 'Close');
  await step(page, 'Players').tap();
  await tap(page, 'Same players as last time (2)');
  await page.goBack();
  await expect(page.getByText('Leave without saving?')).toBeVisible();
  // Going back once more is no consent.
  await page.goBack();
  await expect(page.getByText('Leave without saving?')).toBeHidden();
  await expect(page.getByRole('checkbox')).toHaveCount(2);
  // Nor does a reload take it away.
  await page.reload();
  await expect(step(page, 'Players')).toContainText('2 players');
  await tap(page, 'Back');
  await tap(page, 'Leave');
  await expect(step(page, 'Players')).toBeHidden();
});

test('a second play from the page of its game offers who played last, and is not lost', async ({
  page,
}) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await page.goBack();
  await toSection(page, 'Games');
  await tap(page.getByRole('main'), /^Backgammon/);
  // Starts from the menu of the game's page, so the form knows its game and the list of games does
  // not come up.
  const begin = async () => {
    await tap(page, 'More options');
    await page.getByRole('menuitem', { name: 'Log a play' }).tap();
  };
  await begin();
  await tap(page, 'Same players as last time (2)');
  await addPlayers(page, ['Carla']);
  await tap(page, 'Save');
  await expect(page.getByText('Carla')).toBeVisible();
  await page.goBack();

  await begin();
  // Ana, Bob and Carla: the offer follows the latest play, not the first one.
  await expect(page.getByRole('button', { name: 'Same players as last time (3)' })).toBeVisible();
  await page.goBack();
  await expect(step(page, 'Players')).toBeHidden();
  await begin();
  // A changed day alone makes it a begun play.
  await step(page, 'Day').tap();
  await page.getByRole('spinbutton').first().press('ArrowUp');
  await page.goBack();
  await expect(page.getByText('Leave without saving?')).toBeVisible();
});
