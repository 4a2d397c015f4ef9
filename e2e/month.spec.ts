/*
 * Lives through 28 days of one log in a single long test, whose steps build on each other and
 * cannot run alone. Games and plays are imported from BGG; then the date moves on by 4, 7 and 17
 * days, and plays are added in a game night, in a league and from the home page. The number of
 * plays grows from 6 to 8, 9 and 10, and helpers compare it on several screens. At the end a
 * backup is restored in a second browser context, where the results of the earlier steps are
 * looked up.
 */
import { addressWithBgg } from '../playwright.config';
import { expect, type Page, test } from './test';
import { restore, saveBackup, signIn, tap, toListed, toSection } from './user';

test.use({ baseURL: addressWithBgg });

const day = 24 * 60 * 60 * 1000;

/**
 * Asks the page, because only its clock is set; that of the test process goes on showing the real
 * day.
 */
const timeOn = (page: Page) => page.evaluate(() => Date.now());

/**
 * The phone lies there for some days; then somebody opens the application again. Only the date is
 * set: with a clock that was wound forward by 25 days or more, no timer of a new page ever fires.
 */
async function openAfter(page: Page, days: number) {
  // Counts from the date of the page, so the days of several calls add up. The date is set before
  // loading, so that the page starts on the new day.
  await page.clock.setSystemTime((await timeOn(page)) + days * day);
  await page.goto('/');
}

async function importFromBgg(page: Page) {
  await expect(page.getByText('11 games found on BGG.')).toBeVisible({ timeout: 30_000 });
  await tap(page, 'Import');
  await expect(page.getByText('Your games and plays are ready')).toBeVisible({ timeout: 30_000 });
  await tap(page, /^(Continue in background|OK)$/);
}

/** Leads on to the next step of a form, and chooses there. */
async function choose(page: Page, step: 'Games' | 'Players', names: readonly RegExp[]) {
  // Only the end of the title is compared, and the locator is looked up anew for each action, so
  // the sheet is still found when a tick changes the rest of its title.
  const sheet = page.getByRole('dialog', { name: /selected$/ });
  const opener = page.getByRole('button', { name: `Choose ${step.toLowerCase()}`, exact: true });
  // While the step is folded, its button is out of sight; a tap on the heading opens it.
  if (!(await opener.isVisible())) await page.getByRole('heading', { name: step }).tap();
  await opener.tap();
  for (const name of names) await sheet.getByRole('checkbox', { name }).tap();
  await tap(sheet, 'OK');
}

async function enterScores(page: Page, scores: Record<string, string>) {
  await tap(page, 'Enter scores');
  // The dialogs follow one another, so the players have to be given in the order in which the form
  // asks for them. A score is entered key by key: '41' becomes taps on 4, 1 and OK, and OK leads
  // on to the next player.
  for (const [player, score] of Object.entries(scores)) {
    for (const key of [...score, 'OK']) await tap(page.getByRole('dialog', { name: player }), key);
  }
  // After the last score the form asks for the winner, and OK accepts what it proposes.
  await tap(page.getByRole('dialog', { name: 'Who won?' }), 'OK');
}

/**
 * Serves a league, a game night and a single play alike, as the rows of each end with " pts".
 */
const results = (page: Page) => page.getByRole('listitem').filter({ hasText: / pts$/ });

/**
 * These are points of the league, not those of the table, where Nora has 10 and Hanna 5.
 */
const standings = [/1st\s*Nora\s*7 pts/, /2nd\s*Hanna\s*5 pts/];

/** The owner of the log took part in every play, so every screen shows the same number. */
async function expectPlays(page: Page, count: number) {
  await page.goto('/');
  await expect(page.getByRole('button', { name: /^Hanna Owned: 8/ })).toContainText(
    `${count} plays`,
  );
  await toSection(page, 'More');
  const statistics = page.getByRole('button', { name: /^Stats for all plays/ });
  await expect(statistics).toContainText(`${count} plays logged`);
  await tap(page, /^Players/);
  await expect(page.getByRole('button', { name: /^Hanna/ })).toContainText(`${count} plays`);
  await tap(page, 'Back');
  await statistics.tap();
  // The statistics cover a chosen period. With all time, the count does not depend on how long ago
  // a play was.
  await tap(page, /^Period/);
  await tap(page.getByRole('dialog'), 'All time');
  await expect(page.getByRole('img', { name: `${count} plays`, exact: true })).toBeVisible();
}

/** Checks the state of the log after the month. */
async function expectMonth(page: Page) {
  // 6 plays from BGG, 2 of the game night, 1 of the league and 1 of the last day.
  await expectPlays(page, 10);

  await page.goto('/');
  await toListed(page, 'Challenges');
  await tap(page, /Log 6 plays/);
  await expect(page.getByText('Played 6 of 6')).toBeVisible();

  await page.goto('/');
  await toListed(page, 'Leagues');
  await tap(page, /^Winter league/);
  // Still the standings of the twelfth day, although the play of the last day was of the same
  // game.
  await expect(results(page)).toHaveText(standings);

  await page.goto('/');
  await toListed(page, 'Game nights');
  await tap(page, /Game night,/);
  // Nora was first and Hanna second in both plays of the night (52, 41, 38 and 12, 9, 7), so the
  // night has the same order.
  await expect(results(page)).toHaveText([/1st\s*Nora/, /2nd\s*Hanna/, /3rd\s*Tomasz/]);
  await page.getByRole('tab', { name: '2 plays' }).tap();
  await tap(page.getByRole('main'), /^The Mossy Glass Bridge/);
  await expect(results(page)).toHaveText([/Nora\s*52/, /Hanna\s*41/, /Tomasz\s*38/]);
  const photo = page.getByRole('button', { name: 'Photo 1' }).locator('img');
  // The natural width is 0 until the picture is loaded, hence the poll. A photo that did not come
  // along in the backup would never get to 390.
  await expect.poll(() => photo.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(390);
}

test('a month of games is all there at its end, also on a new phone', async ({
  page,
  browser,
}, info) => {
  // A whole month takes its time while other tests run.
  test.slow();

  await test.step('first day: games and plays come from BGG, and a challenge begins', async () => {
    await page.goto('/');
    await signIn(page, 'hanna');
    await importFromBgg(page);
    await expect(page.getByRole('button', { name: /^Hanna Owned/ })).toBeVisible();
    await expectPlays(page, 6);

    await page.goto('/');
    await toListed(page, 'Challenges');
    await page.getByRole('button', { name: 'New challenge' }).first().tap();
    await tap(page.getByRole('dialog'), /^Number of plays/);
    await page.getByRole('textbox', { name: 'Plays' }).fill('6');
    await page.getByRole('heading', { name: /Period/ }).tap();
    await tap(page, /^First day/);
    await tap(page.getByRole('dialog', { name: 'First day' }), 'OK');
    await tap(page.getByRole('dialog', { name: 'Last day' }), 'OK');
    await tap(page, 'Start challenge');
    // Two of the imported plays lie within the period already: 2 / 6 = 33%. The four plays of the
    // later steps bring it to 6 of 6.
    await expect(page.getByRole('button', { name: /Log 6 plays/ })).toContainText('33%');
  });

  await test.step('fifth day: a game night with two plays and a photo', async () => {
    await openAfter(page, 4);
    await toListed(page, 'Game nights');
    await page.getByRole('button', { name: 'New game night' }).first().tap();
    await tap(page.getByRole('dialog', { name: 'When will you play?' }), 'OK');
    await choose(page, 'Games', [/^The Mossy Glass Bridge/, /^The Velvet Puppet Stage/]);
    // Hanna is not chosen here, yet the form asks for her score below: the owner of the log is at
    // the table from the start.
    await choose(page, 'Players', [/^Nora/, /^Tomasz/]);
    await tap(page, 'Plan game night');
    await tap(page, /^Start/);
    await toSection(page, 'Home');
    await expect(page.getByRole('region', { name: 'Game night' })).toBeVisible();

    await tap(page, 'New play');
    await tap(page.getByRole('dialog'), /^The Mossy Glass Bridge/);
    await enterScores(page, { Hanna: '41', Nora: '52', Tomasz: '38' });
    // The screenshot serves as the photo, so the test needs no picture file.
    const buffer = await page.screenshot({ type: 'jpeg' });
    await tap(page, 'Add photo');
    // The wait has to begin before the tap, or the event could pass unnoticed. It is not awaited
    // yet, since the chooser opens only through the tap.
    const choosing = page.waitForEvent('filechooser');
    await tap(page.getByRole('dialog'), 'Photo gallery');
    await (await choosing).setFiles({ name: 'table.jpg', mimeType: 'image/jpeg', buffer });
    await expect(page.getByRole('button', { name: 'Photo 1' })).toBeVisible();
    await tap(page, 'Back');

    await tap(page, 'New play');
    await tap(page.getByRole('dialog'), /^The Velvet Puppet Stage/);
    await enterScores(page, { Hanna: '9', Nora: '12', Tomasz: '7' });
    await tap(page, 'Back');
    await expect(page.getByText('Plays so far: 2')).toBeVisible();
    await tap(page, 'Finish');
    await tap(page.getByRole('dialog'), 'OK');
    await expect(page.getByRole('heading', { name: 'Latest plays' })).toBeVisible();
  });

  await test.step('twelfth day: a league, whose points are counted at the table', async () => {
    await openAfter(page, 7);
    await toListed(page, 'Tools for the table');
    // Assigns the game to the tool for points, which is then used from the form of the league's
    // play.
    await tap(page, 'Points: Games with this tool');
    await tap(page, 'Add game');
    await tap(page.getByRole('dialog'), /^The Tidal Weather Station/);
    await expect(page.getByRole('button', { name: /^Delete: The Tidal/ })).toBeVisible();

    await page.goto('/');
    await toListed(page, 'Leagues');
    await page.getByRole('button', { name: 'New league' }).first().tap();
    await page.getByRole('textbox', { name: 'Name' }).fill('Winter league');
    await choose(page, 'Games', [/^The Tidal Weather Station/]);
    await choose(page, 'Players', [/^Nora/]);
    await tap(page, 'Start league');
    await tap(page, /^Winter league/);
    await tap(page, 'More options');
    await page.getByRole('menuitem', { name: 'Log a play' }).tap();
    await tap(page.getByRole('dialog'), /^The Tidal Weather Station/);
    await tap(page, 'Points');
    // Each tap on a player now adds 5: twice for Nora makes 10, once for Hanna makes 5.
    await tap(page, '5');
    for (const player of ['Nora', 'Hanna', 'Nora']) await tap(page, `${player}: +5`);
    await tap(page, 'Back');
    await expect(results(page)).toHaveText([/Nora\s*10/, /Hanna\s*5/]);
    await tap(page.getByRole('dialog', { name: 'Who won?' }), 'OK');
    await tap(page, 'Back');
    await expect(results(page)).toHaveText(standings);
  });

  await test.step('last day: one more play completes the challenge, and every count agrees', async () => {
    // 4 + 7 + 17 = 28 days after the first step.
    await openAfter(page, 17);
    // The home page is first as it was last seen.
    await expect(
      page.getByRole('button', { name: /^The Tidal Weather Station .*Players/ }),
    ).toBeVisible();
    await tap(page, 'Play again');
    await expect(page.getByRole('heading', { level: 1, name: /^The Tidal/ })).toBeVisible();
    await expectPlays(page, 10);
  });

  await test.step('a new phone gets it all from a backup', async () => {
    const backup = info.outputPath('backup.tar');
    await saveBackup(page, 'tar', backup);

    // A new context shares no storage with the first one, so what it shows can only come from the
    // backup.
    const phone = await (await browser.newContext()).newPage();
    // The new context starts with the real date, for which the later plays of the month would lie
    // in the future.
    await phone.clock.setSystemTime(await timeOn(page));
    await restore(phone, backup);
    await expectMonth(phone);
  });
});
