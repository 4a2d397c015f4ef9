/*
 * Runs the app against a BGG server at its own address and follows games, plays, ratings and
 * credits in both directions. Tests sign in, import, and then look at what the log shows. Where a
 * state would pass too quickly to be seen, a route holds back chosen requests until the test lets
 * them go. Accounts keep what was sent to them, so a test that changes plays must not share its
 * account with another that counts them.
 */
import { addressWithBgg } from '../playwright.config';
import { testBackup } from '../src/services/backup/test_backup';
import { expect, type Page, test } from './test';
import {
  addPlayers,
  chooseBackup,
  expectAccessible,
  logFirstPlay,
  signIn,
  tap,
  toListed,
  toSection,
} from './user';

test.use({ baseURL: addressWithBgg });

/** Other tests use the same BGG at the same time, so whoever changes plays there needs an account of their own. */
async function signInAtStart(page: Page, user: string, password?: string) {
  // Signing in starts from the first page, so a fresh page can be handed in without being opened
  // before.
  await page.goto('/');
  await signIn(page, user, password);
}

/** Lets some games arrive and keeps the others back: the import could be over before anybody looks. */
async function holdGames(page: Page): Promise<() => void> {
  // The promise below runs its function at once, so this placeholder is replaced before anybody
  // can call it.
  let goOn = () => {};
  const released = new Promise<void>(resolve => {
    goOn = resolve;
  });
  let requests = 0;
  await page.route('**/api/bgg/call', async route => {
    const isForGames = route.request().postData()?.includes('"thing"');
    // The first request for games passes and the second and later ones wait. Requests of other
    // kinds don't raise the counter and go on directly. Once released, the promise stays resolved,
    // so later requests are no longer held.
    if (isForGames && ++requests > 1) await released;
    await route.continue();
  });
  return goOn;
}

test('games and plays come along from BGG', async ({ page }) => {
  await signInAtStart(page, 'demo');
  await expect(page.getByText('249 games found on BGG.')).toBeVisible();
  await expectAccessible(page);
  // The route has to be in place before the import starts, or the requests could slip past it.
  const goOn = await holdGames(page);
  await tap(page, 'Import');
  // The pattern wants a number that isn't zero: 0/249 doesn't match, 20/249 does. So some games
  // have arrived while the rest are held.
  await expect(page.getByRole('dialog')).toContainText(/Adding games.*[1-9]\d*\/249/);
  goOn();
  await expect(page.getByText('Your games and plays are ready')).toBeVisible({ timeout: 60_000 });
  // The button's name depends on whether work is still going on behind the dialog, so either one
  // will do.
  await tap(page, /^(Continue in background|OK)$/);

  await expect(page.getByText('249 games')).toBeVisible();
  await toSection(page, 'Plays');
  await expect(page.getByRole('main').getByText('Today').first()).toBeVisible();
  // The password that the last test types for this account must not be kept in local storage.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('meeple');

  // Loading the page anew shows that the sign-in outlives a restart.
  await page.reload();
  await tap(page, 'Settings');
  await tap(page, /^BoardGameGeek/);
  await expect(page.getByText('Signed in as demo')).toBeVisible();
  await expectAccessible(page);
});

test('a log that began without an account has each game once after the first import', async ({
  page,
}) => {
  const game = 'The Whispering Herb Garden';
  // Used before and after the import. The tap at its end fails if two buttons match, so it also
  // proves that the import hasn't added the game a second time.
  const openGame = async () => {
    await page.goto('/');
    await toSection(page, 'Games');
    await page.getByRole('searchbox').fill('whisp');
    await page.getByRole('main').getByRole('button', { name: game }).tap();
  };
  await page.goto('/');
  await logFirstPlay(page, game, ['Ida']);
  await openGame();
  // The two marks set here, owned and lent, exist on this device only. The import must join them
  // with what the account knows.
  await tap(page, 'I own this game');
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Lend' }).tap();
  await page.getByRole('textbox').fill('Ben');
  await tap(page, 'OK');
  await expect(page.getByRole('button', { name: 'Lent to Ben' })).toBeVisible();

  await page.goto('/');
  await tap(page, 'Settings');
  await tap(page, /^BoardGameGeek/);
  await signIn(page, 'alexwood');
  await tap(page, 'Import');
  await expect(page.getByText('1 game you added by name is now linked to BGG.')).toBeVisible();
  await openGame();
  // This test never chose “Want to play”, so it comes from the account, while “Owned” was set here
  // as well.
  await expect(page.getByText('Owned, Want to play')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Lent to Ben' })).toBeVisible();
  // One play was logged here, so the others have come with the import.
  await expect(page.getByRole('button', { name: '5 plays' })).toBeVisible();
});

test('a game that was typed in is looked up on BGG later, and keeps its plays', async ({
  page,
}) => {
  await page.goto('/');
  // The typed name is only a part of the name on BGG, so the user has to pick the right game from
  // what is found.
  await logFirstPlay(page, 'Herb garden', ['Ida']);
  await page.goto('/');
  await toListed(page, 'Credits');
  await tap(page, 'Link to BGG');
  await tap(page.getByRole('dialog', { name: 'Not linked to BGG: 1' }), 'Herb garden');
  const sheet = page.getByRole('dialog', { name: 'Link to BGG' });
  await sheet.getByRole('button', { name: /^The Whispering Herb Garden/ }).tap();
  await expectAccessible(page);
  // Several dialogs can lie on top of each other here, and the last one is the topmost.
  await tap(page.getByRole('dialog').last(), 'OK');
  await expect(page.getByText('1 game you added by name is now linked to BGG.')).toBeVisible();
  // There is nothing left to link, but BGG can tell now who made the game.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Refresh your games' })).toBeVisible();
  await toSection(page, 'Plays');
  // The play was logged under the typed name and now appears under the one from BGG.
  await expect(page.getByRole('button', { name: /^The Whispering Herb Garden/ })).toBeVisible();
});

test('a backup has favourite designers only, and BGG tells the others at once', async ({
  page,
}) => {
  const backup = testBackup({
    games: [{ name: 'Harbour', bggId: 9 }],
    objects: [{ name: 'Ines', objectId: 99_999, objectType: 0, favorite: 1 }],
  });
  await chooseBackup(page, backup);
  await expect(page.getByText('Your games and plays are ready')).toBeVisible();
  await tap(page, 'OK');
  await tap(page, 'Back');
  await tap(page, 'Back');
  await toListed(page, 'Credits');
  // Hidden list items are left out, since first() and nth() would count them, too.
  const designers = page.getByRole('main').getByRole('listitem').filter({ visible: true });
  await expect(designers.first()).toContainText('Ines');
  // The backup names one designer only, so a second entry can't have come from it.
  await expect(designers.nth(1)).toBeVisible();
});

test('a play that was logged on one phone comes to the other by way of BGG', async ({
  page,
  browser,
}) => {
  // Both phones go through the same steps with the same account, which is their only connection.
  const bringAlong = async (phone: Page) => {
    await signInAtStart(phone, 'alex_p');
    await tap(phone, 'Import');
    await expect(phone.getByText('Your games and plays are ready')).toBeVisible();
    await tap(phone, /^(Continue in background|OK)$/);
    await toSection(phone, 'Plays');
  };
  await bringAlong(page);
  await tap(page, 'New play');
  await page
    .getByRole('dialog')
    .getByRole('button', { name: 'The Tidal Weather Station' })
    .first()
    .tap();
  // The account still knows the players of a try that failed.
  const [loser, winner] = test.info().retry === 0 ? ['Ana', 'Bob'] : ['Ida', 'Olaf'];
  // The names change with a retry, so that the play of this try can be told from one left by an
  // earlier try.
  await addPlayers(page, [loser, winner]);
  await page.getByRole('checkbox', { name: winner }).tap();
  // Resolves with the next response to a request that saves a play. It has to be called before the
  // tap that causes the request and awaited after it, or a quick response would be missed.
  const waitForPlay = () =>
    page.waitForResponse(response =>
      Boolean(response.request().postData()?.includes('"geekplay.php"')),
    );
  const sent = waitForPlay();
  await tap(page, 'Save');
  await sent;

  const other = await (await browser.newContext()).newPage();
  await bringAlong(other);
  // A try that failed may have left its play there, too.
  await other
    .getByRole('button', { name: RegExp(`^The Tidal Weather Station.*${winner}`) })
    .first()
    .tap();
  // The locator must match exactly one box, so this also proves that the loser isn't ticked.
  await expect(other.getByRole('checkbox', { checked: true })).toHaveAccessibleName(
    `Winner: ${winner}`,
  );

  /** What the first phone has sent arrives on the other one while a dialog is open there. */
  const arrivesUnder = async (open: () => Promise<void>, text: string) => {
    // The order matters. The phone goes offline, changes the play itself, opens the dialog, and
    // only then gets the connection back, so the news can't arrive before the dialog is open. The
    // text only has to be attached, because the dialog may cover it.
    await other.context().setOffline(true);
    // This makes the loser a winner, too, and the first caller finds that player's row by its
    // “1st”. Each further call turns the tick around again.
    await other.getByRole('checkbox', { name: `Winner: ${loser}` }).tap();
    await open();
    await other.context().setOffline(false);
    await expect(other.getByText(text).first()).toBeAttached();
  };
  const dialog = other.getByRole('dialog');
  let changed = waitForPlay();
  await tap(page, `Points: ${loser}`);
  await tap(page.getByRole('dialog'), '5');
  // Going back closes the score dialog. The change is awaited after that, so the other phone can't
  // ask for it too early.
  await page.goBack();
  await changed;
  await arrivesUnder(() => tap(other.getByRole('main'), RegExp(`^1st.*${loser}`)), '5 pts');
  await tap(dialog, 'Red');
  await tap(dialog, 'OK');
  // The dialog was opened before the 5 points arrived. Saving a colour from it must not put the
  // old, empty score back.
  await expect(other.getByRole('button', { name: `Points: ${loser}, 5` })).toBeVisible();

  const write = async (phone: Page) => {
    await phone.getByRole('tab', { name: 'Notes' }).tap();
    // The button has another name when there are notes already.
    await tap(phone, /^(Edit|Write notes)$/);
  };
  changed = waitForPlay();
  await write(page);
  await page.getByRole('textbox').fill('A close one');
  await tap(page, 'Save');
  await changed;
  await arrivesUnder(() => write(other), 'A close one');
  await dialog.getByRole('textbox').fill('Once more');
  await tap(dialog, 'Save');
  // The box was filled with the second text alone, yet both must remain: what arrived meanwhile is
  // joined with what was typed. The s flag lets the dots cross line breaks.
  await expect(other.getByRole('main')).toContainText(/A close one.*Once more/s);

  const choosePlayers = async (phone: Page) => {
    await tap(phone, 'More options');
    await phone.getByRole('menuitem', { name: 'Choose players' }).tap();
  };
  const add = async (phone: Page, name: string) => {
    await phone.getByRole('dialog').getByRole('button', { name: 'New player' }).first().tap();
    // The dialog for the new player lies over the sheet, so it is the last one. Once it has
    // closed, the sheet is the only dialog left and gets the final OK.
    await phone.getByRole('dialog').last().getByRole('textbox').first().fill(name);
    await tap(phone.getByRole('dialog').last(), 'OK');
    await expect(phone.getByRole('dialog').getByRole('checkbox', { name })).toBeChecked();
    await tap(phone.getByRole('dialog'), 'OK');
  };
  for (const phone of [page, other]) await phone.getByRole('tab', { name: 'Players' }).tap();
  changed = waitForPlay();
  await choosePlayers(page);
  await add(page, 'Zoe');
  await changed;
  await arrivesUnder(() => choosePlayers(other), 'Zoe');
  await add(other, 'Gil');
  // Zoe came from the first phone while the sheet was open here, and Gil was added in that sheet.
  // Neither may push the other out.
  for (const name of ['Zoe', 'Gil']) {
    await expect(other.getByRole('checkbox', { name: `Winner: ${name}` })).toBeVisible();
  }
});

test('the page about BGG says so when the last change has arrived', async ({ page }) => {
  await signInAtStart(page, 'tomek');
  await tap(page, 'Import');
  await expect(page.getByText('Your games and plays are ready')).toBeVisible();
  await tap(page, /^(Continue in background|OK)$/);
  let goOn = () => {};
  const released = new Promise<void>(resolve => {
    goOn = resolve;
  });
  // Only requests that change plays are held. Other calls go on, so the page can still talk to BGG
  // while the deletion waits.
  await page.route('**/api/bgg/call', async route => {
    if (route.request().postData()?.includes('"geekplay.php"')) await released;
    await route.continue();
  });
  await toSection(page, 'Plays');
  await tap(page, 'Show as a list');
  await page.getByRole('main').getByRole('button', { name: /^The / }).first().tap();
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Delete' }).tap();
  await page.getByRole('dialog').getByRole('button').first().tap();
  await toSection(page, 'Home');
  await tap(page, 'Settings');
  await tap(page, /^BoardGameGeek/);
  // This is visible only as long as the route holds the request, so it has to be checked before
  // goOn.
  await expect(page.getByText('1 change hasn’t reached BGG yet')).toBeVisible();
  goOn();
  await expect(page.getByText('Everything matches BGG')).toBeVisible();
});

test('a rating that BGG does not know is refused, and an emptied one taken back', async ({
  page,
}) => {
  await signInAtStart(page, 'alex_p');
  await tap(page, 'Import');
  await expect(page.getByText('Your games and plays are ready')).toBeVisible();
  await tap(page, /^(Continue in background|OK)$/);
  await toSection(page, 'Games');
  await page.getByRole('main').getByRole('listitem').first().getByRole('button').tap();
  const rate = async (text: string) => {
    // The button shows the rating if there is one and otherwise invites to rate, so this works in
    // both states.
    await tap(page, /^(My rating|Rate this game)/);
    await page.getByRole('textbox').fill(text);
    await tap(page, 'OK');
  };
  await rate('85');
  await expect(page.getByRole('alert')).toHaveText('Enter a number from 1 to 10');
  // The refused input leaves the dialog open, so the same box is filled again. A comma is taken as
  // a decimal sign: 8,5 becomes 8.50.
  await page.getByRole('textbox').fill('8,5');
  await tap(page, 'OK');
  await expect(page.getByText('My rating: 8.50')).toBeVisible();
  await rate('');
  await expect(page.getByText('Rate this game')).toBeVisible();
});

test('an import that was interrupted says so at the next start, and goes on by itself', async ({
  page,
}) => {
  await signInAtStart(page, 'demo');
  const goOn = await holdGames(page);
  await tap(page, 'Import');
  await expect(page.getByRole('dialog')).toContainText(/Adding games.*[1-9]\d*\/249/);
  // The route stays in force over a reload and its counter goes on, so the continued import waits
  // as well until goOn is called.
  await page.reload();
  await expect(
    page.getByText('Your import from BGG was interrupted. It’s continuing now.'),
  ).toBeVisible();
  goOn();
  await expect(page.getByText('249 games').first()).toBeVisible({ timeout: 60_000 });
  await toSection(page, 'Plays');
  await expect(page.getByRole('main').getByText('Today').first()).toBeVisible();
});

test('a wrong password is corrected where it stands, and turns up nowhere', async ({ page }) => {
  // Listening begins before the sign-in, so that addresses and console messages from the attempt
  // itself are collected, too.
  const seen: string[] = [];
  page.on('request', request => seen.push(request.url()));
  page.on('console', message => seen.push(message.text()));
  await signInAtStart(page, 'demo', 'wrong-7f3a');
  await expect(page.getByRole('alert')).toHaveText(/Wrong BGG username or password/);
  await expectAccessible(page);
  seen.push(await page.evaluate(() => JSON.stringify(localStorage)));
  expect(seen.join()).not.toContain('wrong-7f3a');

  // Only the password is typed again, as the dialog keeps the username. Without exact, other
  // labels that contain the word would match, too.
  await page.getByLabel('Password', { exact: true }).fill('meeple');
  await page.keyboard.press('Enter');
  await expect(page.getByText('249 games found on BGG.')).toBeVisible();
});
