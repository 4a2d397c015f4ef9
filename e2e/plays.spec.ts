/*
 * Checks the section of plays, as a list and as a calendar, against one demo log that is built
 * when the module loads. Every test begins with openPlays, which restores that log into a fresh
 * page and goes to the section. Expected names and counts are computed from the same log, so they
 * hold whatever games it contains. The last test also moves the clock of the page, while the clock
 * of the test process goes on as before.
 */
import { addDays, now } from '../src/extensions/date_time';
import { getQuantityPlays } from '../src/extensions/list';
import { createDemoLog } from '../src/services/demo/demo_log';
import { expect, type Page, test } from './test';
import { expectAccessible, restore, tap, toSection } from './user';

/** An invented log of some months. */
const log = createDemoLog({ plays: 200, lastDay: now() });

const openPlays = async (page: Page) => {
  await restore(page, log);
  await toSection(page, 'Plays');
};

const rows = (page: Page) => page.getByRole('main').getByRole('listitem');

test('back from a play or another section the list is at the place where it was left', async ({
  page,
}) => {
  await openPlays(page);
  await tap(page, 'Show as a list');
  const row = page.locator('[aria-posinset="40"]').getByRole('button');
  // Row 40 may not be in the document at first. A pass scrolls to the last row there is, which can
  // bring in further ones, and waits just 500 ms before the next pass scrolls again.
  await expect(async () => {
    await rows(page).last().scrollIntoViewIfNeeded();
    await expect(row).toBeVisible({ timeout: 500 });
  }).toPass();
  // A trial tap scrolls and checks like a real one but does not tap. The box measured after it is
  // therefore the place where the row stands when it is left.
  await row.tap({ trial: true });
  const [text, place] = [(await row.textContent()) ?? '', await row.boundingBox()];
  await row.tap();
  await expect(page.getByRole('tab', { name: 'Players' })).toBeVisible();
  await page.goBack();
  await expect(row).toHaveText(text);
  // The box has x, y, width and height, so the row has to be back to the pixel. It is polled
  // because the list may still be settling.
  await expect.poll(() => row.boundingBox()).toEqual(place);
  await toSection(page, 'More');
  await expect(row).toBeHidden();
  await toSection(page, 'Plays');
  await expect.poll(() => row.boundingBox()).toEqual(place);
});

test('plays are found by their day in the calendar and by their game in the list', async ({
  page,
}) => {
  await openPlays(page);
  const today = page.getByRole('button', { pressed: true });
  await expect(today).toHaveAccessibleName(/^Today, .+/);
  await expect(rows(page).first()).toContainText('Today');
  await expectAccessible(page);

  await tap(page, 'Show as a list');
  await expect(page.getByRole('searchbox')).toBeVisible();
  await expect(rows(page).first()).toContainText('Today');
  await expectAccessible(page);
  const game = log.games.find(({ id }) => id === log.plays.at(-1)?.gameId);
  // The number goes through getQuantityPlays, not the length of the array, as it has to agree with
  // what the button shows.
  const count = getQuantityPlays(log.plays.filter(({ gameId }) => gameId === game?.id));
  // The name is typed in capitals, so the search has to ignore case.
  await page.getByRole('searchbox').fill(game?.name?.toUpperCase() ?? '');
  // Without an exact match a count of 4 would also be found in "14 plays".
  await expect(page.getByRole('button', { name: `${count} plays`, exact: true })).toBeVisible();
  await expect(rows(page).first()).toContainText(game?.name ?? '');
  await expect(rows(page).filter({ hasNotText: game?.name ?? '' })).toHaveCount(0);

  await page.getByRole('searchbox').fill('no such game');
  await tap(page, 'Show all plays');
  const all = `${getQuantityPlays(log.plays)} plays`;
  await expect(page.getByRole('button', { name: all })).toBeVisible();
  await expect(page.getByRole('searchbox')).toHaveValue('');
});

test('left open overnight, all screens know the new day, whether they are visible or covered', async ({
  page,
}) => {
  /** Wakes the phone so many days after the test began. */
  const wakeAfter = async (days: number) => {
    // The days are added to the time of the test process, which the page's clock does not touch.
    // So wakeAfter(2) following wakeAfter(1) is two days ahead, not three.
    await page.clock.setSystemTime(new Date(addDays(now(), days)));
    // The page is not really hidden and shown again here, so the event has to be sent by hand.
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  };
  await openPlays(page);
  await tap(page, 'Show as a list');
  await expect(rows(page).first()).toContainText('Today');
  await toSection(page, 'Home');
  const latest = page.getByRole('region', { name: 'Latest plays' });
  await latest.getByRole('button', { name: /Today/ }).first().tap();
  await expect(page.getByText(/^Today/)).toBeVisible();
  // The code that notices it comes after the first screen.
  await expect(async () => {
    await wakeAfter(1);
    await expect(page.getByText(/^Yesterday/)).toBeVisible({ timeout: 1000 });
  }).toPass();
  // This list was covered by the open play when the day changed, and the list of plays below was
  // out of sight too.
  await page.goBack();
  await expect(latest).toContainText('Yesterday');
  await expect(latest).not.toContainText('Today');
  await toSection(page, 'Plays');
  await expect(rows(page).first()).toContainText('Yesterday');

  await tap(page, 'Show as a calendar');
  const chosen = page.getByRole('button', { pressed: true });
  await expect(chosen).toHaveAccessibleName('Today');
  await wakeAfter(2);
  // The chosen day has moved along with the date. A string has to be the whole name, so nothing
  // follows "Today" here: the log ends before this day.
  await expect(chosen).toHaveAccessibleName('Today');
});
