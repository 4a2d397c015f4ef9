/*
 * Walks through the screens of the application with one small log and compares the numbers of
 * plays that each of them tells. The log is built so that each way of counting gives a different
 * sum, which shows at once which plays a screen has left out. A helper gathers the numbers from
 * the visible text and from names for screen readers, and the tour leads from screen to screen by
 * the keys of the texts. The last part makes a backup and checks its counts too.
 */
import { addDays, now, UNDATED } from '../src/extensions/date_time';
import { testBackup } from '../src/services/backup/test_backup';
import { expect, type Page, test } from './test';
import { Tour } from './tour';
import { restore } from './user';

/**
 * The ids point to the first row of each table, so every play belongs to the same game, place,
 * league, game night and campaign.
 */
const play = { gameId: 1, locationId: 1, leagueId: 1, mettingId: 1, campaignId: 1, length: 30 };
const group = { players: '1,2', games: '1' };

/** All plays are of one game, at one place, by the same people, so that each screen counts the same. */
const log = testBackup({
  games: [
    { name: 'Harbour', own: 1 },
    { name: 'Sold', visible: 0 },
  ],
  players: [{ name: 'Robin', me: 1 }, { name: 'Zoe' }],
  locations: [{ name: 'Attic' }],
  plays: [
    { ...play, playDate: now(), quantity: 3, tags: 'final' },
    { ...play, playDate: addDays(now(), -2), quantity: 2, noInStats: 1 },
    { ...play, playDate: UNDATED },
  ],
  playersPlays: [1, 2, 3].flatMap(playId => [
    { playId, playerId: 1, winner: 1 },
    { playId, playerId: 2, winner: 0 },
  ]),
  leagues: [{ ...group, name: 'Wood', numberOfPlaysByGame: 9, completed: 0 }],
  mettings: [{ ...group, name: 'Friday', active: 0, finished: 0 }],
  campaigns: [{ name: 'West', gameId: 1, completed: 0 }],
});
/**
 * Quantities count, not rows: 3 + 2 + 1, as the play without a quantity counts once. Without the 2
 * marked noInStats 4 are left, and without the undated one 5.
 */
const all = [6];
/** Statistics say beside it how many plays they leave out. */
const inStatistics = [4];
/** The home page has both, and the last months, in which the play without a date has no place. */
const onHomePage = [4, 5, 6];

/**
 * The different numbers of plays that the page tells: "Plays: 6", "6 plays", or the figure below "Plays". Beside a
 * title stands only the figure, with its name for screen readers.
 */
async function playsOn(page: Page): Promise<number[]> {
  const figures = page.locator('[role=img][aria-label]').filter({ visible: true });
  const names = await figures.evaluateAll(all => all.map(each => each.getAttribute('aria-label')));
  // Joined by line breaks, because the last pattern below needs "Plays" and its figure on lines of
  // their own.
  const text = [await page.locator('body').innerText(), ...names].join('\n');
  const found = text.matchAll(/\bPlays: (\d+)|(\d+) plays?\b|^Plays\s*\n(\d+)$/gm);
  // Each match fills one of the three groups and leaves the others undefined. The groups are still
  // strings here, so find(Boolean) keeps a "0" too, which the screen of the log needs.
  const numbers = [...found].map(groups => Number(groups.slice(1).find(Boolean)));
  // A number told several times counts once. The sort compares as text, which is the numeric order
  // as long as the numbers have a single digit, as in this log.
  return [...new Set(numbers)].sort();
}

test('every screen tells the same number of plays', async ({ page }) => {
  // It looks at some twenty screens.
  test.setTimeout(300_000);
  await restore(page, log);
  const tour = new Tour(page, 'en');
  // The 2 is the quantity of the play marked noInStats.
  const leftOut = tour.text('count_plays_no_in_stats').replace('0', '2');

  const expectPlays = async (screen: string, numbers: readonly number[]) => {
    await tour.settle();
    // Polls, as figures may appear late. The whole list has to match, so one stray number on a
    // screen fails the test.
    await expect.poll(() => playsOn(page), screen).toEqual(numbers);
    // Wherever 4 is told, the page also has to say that 2 plays are missing from it.
    if (numbers.includes(4)) {
      await expect(page.getByText(leftOut).first()).toBeVisible();
    }
  };
  // Without this, the chosen period could leave out plays, above all the one without a date.
  const ofAllTime = async () => {
    await tour.tap('range');
    await tour.tap('all');
  };

  await tour.home();
  await expectPlays('home', onHomePage);
  await tour.section('more');
  await expectPlays('more', all);
  await tour.tap('stats_all_plays');
  await ofAllTime();
  await expectPlays('statistics of all plays', inStatistics);
  const bars = await page
    .locator('ol [style^="height"]')
    .visible()
    .evaluateAll(all => all.map(({ clientHeight }) => clientHeight));
  // Heights are compared with the lowest bar, so the size of the chart does not matter. closeTo(3,
  // 1) allows 0.05 either way, since clientHeight is rounded to whole pixels. The play with
  // quantity 2 has no bar, as statistics leave it out.
  expect(
    bars.map(height => height / Math.min(...bars)),
    'bars for 1 and 3 plays',
  ).toEqual([1, expect.closeTo(3, 1)]);

  await tour.section('players');
  await expectPlays('players', all);
  await tour.tapFirst();
  await expectPlays('player', inStatistics);
  await tour.tap('games', 'tab');
  await expectPlays('games of a player', inStatistics);
  await tour.tap('info', 'tab');
  await tour.tap('no_date');
  await expect(page.getByRole('dialog').getByRole('listitem')).toHaveText(/Harbour.*No date/);

  await tour.section('locations');
  await expectPlays('locations', all);
  await tour.tapFirst();
  await ofAllTime();
  await expectPlays('location', inStatistics);

  await tour.section('games');
  await tour.tap('show_as_list');
  await expectPlays('games', all);
  await tour.tapFirst();
  await expectPlays('game', all);
  await tour.tap('plays', 'tab');
  await expectPlays('plays of a game', all);

  await tour.section('plays');
  await tour.tap('show_as_list');
  await tour.tap('filter_plays');
  await tour.tap('all');
  await expectPlays('plays', all);
  await tour.tap('filter_plays');
  await page.getByRole('textbox', { name: tour.text('write_tag') }).fill('final');
  await page.getByRole('button', { name: 'final', exact: true }).tap();
  await tour.tap('all');
  // One play has the tag, but its quantity is 3.
  await expectPlays('plays with a tag', [3]);
  // The button of the active filter removes it when tapped.
  await page.getByRole('button', { name: /Tags: final$/ }).tap();
  await expectPlays('plays without a filter', all);
  await tour.tap('share');
  await expect(page.getByRole('textbox', { name: tour.text('subtitle') })).toHaveValue(/\b6\b/);

  await tour.section('stat_players');
  await tour.tap('select_players');
  for (const name of ['Robin', 'Zoe']) await page.getByRole('checkbox', { name }).tap();
  await tour.tap('ok');
  await ofAllTime();
  // The comparison counts the plays marked noInStats as well, so it tells 6 and not 4.
  await expectPlays('comparison', all);

  for (const section of ['leagues', 'mettings', 'campaigns'] as const) {
    await tour.section(section);
    await tour.tapFirst();
    await expectPlays(section, all);
  }
  await tour.section('leagues');
  await tour.tapFirst();
  await page.getByRole('tab', { name: '1 game' }).tap();
  // 9 is numberOfPlaysByGame of the league, and the 6 counts quantities again.
  await expect(page.getByText('Played 6 of 9')).toBeVisible();

  await tour.home();
  await tour.tap('settings');
  await tour.tap('database');
  // All plays, those that the statistics leave out, and none without a winner.
  await expectPlays('log', [0, 2, 6]);
  await page.goBack();
  await tour.tap('backup');
  await tour.tap('create_backup');
  await tour.tap('backup_json_title');
  await expect(page.getByText(tour.text('backup_created'))).toBeVisible();
  await tour.tap('close');
  await tour.tap('view_backups');
  await expectPlays('backups', all);
  // The log has two games, but "Sold" has visible: 0 and is not counted.
  await expect(page.getByText('1 game · 6 plays')).toBeVisible();
});
