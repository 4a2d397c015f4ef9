/*
 * Plays with the tools for the table: counters for points and lives, one made for a single game,
 * and a countdown. The tests of counters restore a log with one play of six players, attach a tool
 * to its game and then use it from the play. Reloads in between show that what was counted is
 * stored and not just held by the page. The countdown needs no log, but a clock that the test can
 * move.
 */
import { now } from '../src/extensions/date_time';
import { testBackup } from '../src/services/backup/test_backup';
import { expect, type Page, test } from './test';
import { expectAccessible, restore, tap, toSection } from './user';

/**
 * The order matters: it gives the seats, and the first test gives each player one tap more than
 * the one before.
 */
const players = ['Ana', 'Bo', 'Cleo', 'Dan', 'Eva', 'Finn'];

/**
 * A function, so that each test dates the play at the moment it runs.
 */
const logWithOnePlay = () =>
  testBackup({
    games: [{ name: 'Mancala', bggId: 3, visible: 1, own: 1 }],
    players: players.map(name => ({ name })),
    plays: [{ playDate: now(), gameId: 1 }],
    playersPlays: players.map((_, index) => ({
      playId: 1,
      playerId: index + 1,
      seatOrder: index + 1,
    })),
  });

const openPlay = async (page: Page) => {
  await toSection(page, 'Plays');
  await page
    .getByRole('main')
    .getByRole('listitem')
    .getByRole('button', { name: /Mancala/ })
    .tap();
};

/** From the list of tools. */
async function attach(page: Page, tool: string) {
  // Names are otherwise found as parts and without regard to case, so "Points: Games with this
  // tool" would also match the button of "Life points".
  await page.getByRole('button', { name: `${tool}: Games with this tool`, exact: true }).tap();
  await tap(page, 'Add game');
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /Mancala/ })
    .last()
    .tap();
  await expect(page.getByRole('button', { name: 'Delete: Mancala' })).toBeVisible();
}

/** To the left, with a finger: unlike a mouse it may scroll something instead. */
async function swipe(page: Page) {
  const finger = await page.context().newCDPSession(page);
  // Without x there is no touch point, which is how the end of a touch has to be sent: the finger
  // has left the screen.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    finger.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: x === undefined ? [] : [{ x, y: 400 }],
    });
  await touch('touchStart', 330);
  // The finger comes down at 330 and moves in 13 steps of 20 from 320 to 80. Going in small steps
  // makes it a drag and not a jump.
  for (let x = 320; x > 60; x -= 20) await touch('touchMove', x);
  await touch('touchEnd');
}

test('points and lives are counted at the table, and nothing is lost', async ({ page }) => {
  await restore(page, logWithOnePlay());
  await toSection(page, 'More');
  await page.getByRole('button', { name: /^Tools for the table/ }).tap();
  await expectAccessible(page);
  for (const tool of ['Points', 'Life points']) {
    await attach(page, tool);
    await tap(page, 'Back');
  }
  await tap(page, 'Back');

  await page.goto('/');
  await openPlay(page);
  await tap(page, 'Points');
  await tap(page, '5');
  for (const [index, player] of players.entries()) {
    // The player at index 0 gets one tap and the one at index 5 gets six, so Ana has 1 × 5 = 5 and
    // Finn 6 × 5 = 30.
    for (let tapped = 0; tapped <= index; tapped++) await tap(page, `${player}: +5`);
  }
  // Ana goes from 5 to 0 and back to 5, which is what the list of results expects of her.
  await tap(page, 'Ana: −5');
  await tap(page, 'Undo');
  await expectAccessible(page);
  await tap(page, 'Back');
  const winners = page.getByRole('dialog', { name: 'Who won?' });
  // The check needs a single match, so it also fails if anyone besides Finn is ticked.
  await expect(winners.getByRole('checkbox', { checked: true })).toHaveText(/Finn/);
  await tap(winners, 'OK');
  // Closing it goes back one step, which would break off the reload.
  await expect(winners).toHaveCount(0);
  await page.reload();
  await openPlay(page);
  // Six rows and no more, from the highest to the lowest, read after a reload.
  await expect(page.getByRole('listitem').filter({ hasText: / pts$/ })).toHaveText([
    /Finn\s*30/,
    /Eva\s*25/,
    /Dan\s*20/,
    /Cleo\s*15/,
    /Bo\s*10/,
    /Ana\s*5/,
  ]);

  await tap(page, 'Life points');
  await tap(page, 'Everybody’s');
  await tap(page, 'Continue');
  await tap(page, 'Ana, Life points: −1');
  await expectAccessible(page);
  await page.reload();
  await openPlay(page);
  await tap(page, 'Life points');
  // One life off a start of 50 leaves 49. The value was on the screen only before the reload, so
  // it has to come from the storage.
  await expect(page.getByRole('button', { name: 'Ana: 49', exact: true })).toBeVisible();

  await page.goto('/');
  await toSection(page, 'More');
  await page.getByRole('button', { name: /^Tools for the table/ }).tap();
  await page.getByRole('button', { name: 'Points: Games with this tool', exact: true }).tap();
  await tap(page, 'Delete: Mancala');
  await page.goto('/');
  await openPlay(page);
  await expect(page.getByRole('button', { name: 'Life points', exact: true })).toBeVisible();
  // The exact name matters here: "Points" would otherwise be found in "Life points", which is
  // still visible.
  await expect(page.getByRole('button', { name: 'Points', exact: true })).toBeHidden();
});

test('a swipe turns to the next player; on a phone that lies on its side, what is counted stands beside the keys', async ({
  page,
}) => {
  await restore(page, logWithOnePlay());
  await toSection(page, 'More');
  await page.getByRole('button', { name: /^Tools for the table/ }).tap();
  await attach(page, 'Neko Syndicate');
  await page.goto('/');
  await openPlay(page);
  await tap(page, 'Neko Syndicate');
  await expect(page.getByRole('button', { name: 'Level 1: 0' }).first()).toBeVisible();
  await expectAccessible(page);
  const second = page.getByRole('button', { name: /^Bo: / });
  await swipe(page);
  await expect(second).toHaveAttribute('aria-current', 'true');
  // Back to Ana after the swipe, so that the counting goes on with the first player.
  await tap(page, /^Ana: /);
  await page.setViewportSize({ width: 844, height: 390 });
  await page.getByRole('button', { name: 'Level 1: 0' }).first().tap();
  for (const name of [/^Sushi delivered/, /^Missing cards/, /^7$/, /^OK$/]) {
    // A ratio of 1 asks for the whole button in sight. At a height of 390 pixels, keys below the
    // counted things would not fit.
    await expect(page.getByRole('dialog').getByRole('button', { name })).toBeInViewport({
      ratio: 1,
    });
  }
});

test('the countdown is right after the phone was locked, and after a reload', async ({ page }) => {
  // The clock has to be installed before the page loads, so that its timers run on it and can be
  // moved on.
  await page.clock.install();
  const open = async () => {
    await toSection(page, 'More');
    await page.getByRole('button', { name: /^Tools for the table/ }).tap();
    await page.getByRole('button', { name: /^Countdown So/ }).tap();
  };
  await page.goto('/');
  await open();
  // Only "ok" sets another time.
  await tap(page, /^Edit.*30/);
  await tap(page.getByRole('dialog'), '3');
  await page.keyboard.press('Escape');
  await tap(page.getByRole('dialog').last(), 'Leave');
  // The label still says 30, so the 3 typed before was dropped. For the new time the string is
  // spread into single keys: Clear, 3, 0, 0, 0, OK.
  await tap(page, /^Edit.*30/);
  // So long that a busy computer makes no difference.
  for (const key of ['Clear', ...'3000', 'OK']) await tap(page.getByRole('dialog'), key);
  await tap(page, 'Continue');
  await tap(page, 'Start');
  // The remaining time is the button whose name is nothing but digits.
  const secondsLeft = async () =>
    Number(await page.getByRole('button', { name: /^\d+$/ }).textContent());
  await expect.poll(secondsLeft).toBeGreaterThan(2500);
  // A million milliseconds are 1000 seconds, so at most 3000 − 1000 = 2000 are left. Timers that
  // are due fire at most once, as on a phone that slept, so counting ticks would give a wrong
  // result.
  await page.clock.fastForward(1_000_000);
  await expect.poll(secondsLeft).toBeLessThanOrEqual(2000);
  expect(await secondsLeft()).toBeGreaterThan(1500);
  await page.reload();
  await open();
  // Starting again from 3000 after the reload would fail here.
  await expect.poll(secondsLeft).toBeLessThanOrEqual(2000);
  // Another 2000 seconds make 3000 in all, so the time is up.
  await page.clock.fastForward(2_000_000);
  await expect(page.getByRole('button', { name: 'Done' })).toBeVisible();
});
