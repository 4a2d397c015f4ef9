/*
 * Checks the list of games: the wishlist and its filter, the way back from a game's page, the
 * search, and the layout of the covers. Most tests restore the same generated log and work out
 * from its data what the page has to show, so the expected counts follow the log.
 */
import { testBackup } from '../src/services/backup/test_backup';
import { createDemoLog } from '../src/services/demo/demo_log';
import { expect, test } from './test';
import { restore, tap, toSection } from './user';

/**
 * Made once and only read by the tests; each restores it into its own page, so what one changes
 * there does not reach the next.
 */
const log = createDemoLog({ games: 12, plays: 20 });

test('a game is wished for on its page, and found among the wishes after a restart', async ({
  page,
}) => {
  const wishes = log.games.flatMap(({ name, wishlist }) => (wishlist ? name : []));
  // A game that is not yet a wish, so that tapping the checkbox below turns it on and the filter
  // has to find one more than before.
  const wish = log.games.find(({ wishlist }) => !wishlist)?.name ?? '';
  await restore(page, log);
  await toSection(page, 'Games');
  const games = page.getByRole('main').getByRole('listitem');
  await games.filter({ hasText: wish }).getByRole('button').tap();
  await tap(page, 'Owned');
  await page.getByRole('checkbox', { name: 'Wishlist' }).tap();
  await tap(page, 'OK');
  await expect(page.getByRole('button', { name: /Wishlist/ })).toBeVisible();
  await page.goBack();
  await expect(games).toHaveCount(log.games.length);

  // Only what has been stored comes through the reload, the new wish included.
  await page.reload();
  await toSection(page, 'Games');
  await tap(page, 'Filter');
  await tap(page, 'Wishlist');
  await tap(page, 'Close');
  await expect(games).toHaveCount(wishes.length + 1);
  // The locator must match exactly one entry, so a name has to show up once: missing and doubled
  // entries both fail.
  for (const name of [...wishes, wish]) await expect(games.filter({ hasText: name })).toBeVisible();
});

test('back from what a game’s fact has opened leads to the fact, and then to the list', async ({
  page,
}) => {
  await restore(page, log);
  await toSection(page, 'Games');
  const games = page.getByRole('main').getByRole('listitem');
  await games.first().getByRole('button').tap();
  const selected = page.getByRole('tab', { selected: true });
  await tap(page, /^\d+ plays?$/);
  await expect(selected).toHaveText('Plays');
  await page.goBack();
  // The step back has closed only the tab that the fact opened. The game's page is still there.
  await expect(selected).toHaveText('Info');

  // Another tab takes the step back away.
  await tap(page, /^\d+ plays?$/);
  await page.getByRole('tab', { name: 'Notes' }).tap();
  await expect(selected).toHaveText('Notes');
  // The fact was tapped a second time, but choosing Notes by hand has dropped the extra step, so
  // one step back now ends at the list.
  await page.goBack();
  await expect(games).toHaveCount(log.games.length);
});

test('the home page leads to all games of a kind, whatever was searched for before', async ({
  page,
}) => {
  const owned = log.games.filter(({ own }) => own);
  await restore(page, log);
  // A busy phone: the section is still being made ready when it is opened and left.
  await page.addInitScript(() => {
    const whenIdle = window.requestIdleCallback;
    // As soon as a search field is in the document, callbacks are dropped: the caller gets 0 as a
    // handle and nothing runs. Until then they go on to the browser's own function.
    window.requestIdleCallback = callback =>
      document.querySelector('[type=search]') ? 0 : whenIdle(callback);
  });
  // An init script takes effect only in documents loaded after it was added.
  await page.reload();
  // The field is still hidden here. Waiting for it makes sure that idle work is already being held
  // up when the section is opened.
  await expect(page.getByRole('searchbox', { includeHidden: true })).toBeAttached();
  await toSection(page, 'Games');
  await page.getByRole('searchbox').fill(owned[0]?.name ?? '');
  const games = page.getByRole('main').getByRole('listitem');
  await expect(games).toHaveCount(1);
  await toSection(page, 'Home');
  await page.getByRole('button', { name: /Owned \d+ games?/ }).tap();
  // A search text left over from before would still narrow the list to one game.
  await expect(games).toHaveCount(owned.length);
});

// With covers 100 wide, the five low bridges add up to 250 and fit beside the one of 300. The
// towers come after them, and searching for them takes all bridges away.
test('the covers of the games that are found leave no hole', async ({ page }) => {
  // Beside the high cover the low ones all stand in the other column.
  const games = [50, 300, 50, 50, 50, 50, 100, 100, 100, 100, 100, 100].map((heightImage, i) => ({
    name: `${heightImage === 100 ? 'Tower' : 'Bridge'} ${i + 10}`,
    urlThumb: 'https://cf.geekdo-images.com/none.jpg',
    widthImage: 100,
    heightImage,
  }));
  await restore(page, testBackup({ games }));
  await toSection(page, 'Games');
  const covers = page.getByRole('main').getByRole('listitem');
  await expect(covers).toHaveCount(12);
  await page.getByRole('searchbox').fill('Tower');
  await expect(covers).toHaveCount(6);
  // Covers with the same left edge form a column: left edges of 0, 180 and 0 give [2, 1].
  const countByColumn = () =>
    covers.evaluateAll(items => {
      const columns = items.map(item => item.getBoundingClientRect().left);
      return [...new Set(columns)].map(left => columns.filter(each => each === left).length);
    });
  const columns = (await countByColumn()).length;
  expect(columns).toBeGreaterThan(1);
  // Two columns have to end as [3, 3], three as [2, 2, 2]. It is polled because the covers may
  // still be moving after the search.
  await expect.poll(countByColumn).toEqual(Array(columns).fill(6 / columns));
});
