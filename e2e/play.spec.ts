import { expect, type Page, test } from './test';
import { expectAccessible, logFirstPlay, tap, toSection } from './user';

/** The rows of the result, from the best on. */
const results = (page: Page) =>
  page
    .getByRole('main')
    .getByRole('listitem')
    .filter({ has: page.getByRole('checkbox') });

test('a score counts without OK when somebody else is tapped or the sheet is left', async ({
  page,
}) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob', 'Carla']);
  await tap(page, 'Enter scores');
  for (const key of '4+3+') await tap(page.getByRole('dialog', { name: 'Ana' }), key);
  await tap(page.getByRole('dialog'), /^Bob/);
  await tap(page.getByRole('dialog', { name: 'Bob' }), '9');
  await page.goBack();
  await expect(results(page)).toHaveText([/1st.*Bob.*9 pts/, /2nd.*Ana.*7 pts/, /Carla/]);

  // It goes on with the players who have no points yet.
  await tap(page, 'Enter scores');
  await tap(page.getByRole('dialog', { name: 'Carla' }), '8');
  await page.goBack();
  await expect(results(page)).toHaveText([/1st.*Bob/, /2nd.*Carla.*8 pts/, /3rd.*Ana/]);
  // All players have points now. The question can be left open and answered later.
  const question = page.getByRole('dialog', { name: 'Who won?' });
  await expect(question).toBeVisible();
  await page.goBack();
  await tap(page, 'Who won?');
  await tap(question, 'OK');
  await tap(page, 'Edit scores');
  await expect(page.getByRole('dialog', { name: 'Ana' })).toBeVisible();
});

test('a score that stood there is not replaced by leaving', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  const pad = page.getByRole('dialog', { name: /^(Ana|Bob)$/ });
  const question = page.getByRole('dialog', { name: 'Leave without saving?' });
  await tap(page, 'Enter scores');
  for (const key of ['8', '9', 'OK', '7', 'OK']) await tap(pad, key);
  await tap(page.getByRole('dialog', { name: 'Who won?' }), 'OK');

  const ways = [
    () => page.goBack(),
    () => page.keyboard.press('Escape'),
    () => tap(pad, 'Close'),
    () => page.touchscreen.tap(180, 20),
  ];
  for (const leave of ways) {
    await tap(page, 'Points: Ana, 89');
    await tap(pad, '3');
    await leave();
    await tap(question, 'Leave');
    await expect(pad).toHaveCount(0);
  }
  await expect(results(page)).toHaveText([/1st.*Ana.*89 pts/, /2nd.*Bob.*7 pts/]);

  // Who goes on to somebody else means it, and nothing is left to be asked about.
  await tap(page, 'Points: Ana, 89');
  await tap(pad, '3');
  await tap(pad, 'Bob: 7');
  await page.goBack();
  await tap(page.getByRole('dialog', { name: 'Who won?' }), 'OK');
  await expect(results(page)).toHaveText([/1st.*Bob.*7 pts/, /2nd.*Ana.*3 pts/]);
});

test('a score and a victory can be taken back', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await tap(page, 'Enter scores');
  await tap(page.getByRole('dialog', { name: 'Ana' }), '7');
  await tap(page.getByRole('dialog'), 'OK');
  await tap(page.getByRole('dialog', { name: 'Bob' }), '9');
  await tap(page.getByRole('dialog'), 'OK');
  await tap(page.getByRole('dialog', { name: 'Who won?' }), 'OK');
  await expect(results(page)).toHaveText([/1st.*Bob.*9 pts/, /2nd.*Ana.*7 pts/]);

  await results(page).getByRole('checkbox', { name: 'Bob' }).tap();
  await expect(page.getByRole('button', { name: 'Who won?' })).toBeVisible();

  await tap(page, /Bob, 9/);
  await tap(page.getByRole('dialog', { name: 'Bob' }), 'Clear');
  await tap(page.getByRole('dialog', { name: 'Bob' }), 'OK');
  await expect(results(page)).toHaveText([/Ana.*7 pts/, /Bob/]);
});

test('guests who turn out to be friends leave them their results', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Guest 1', 'Guest 2']);
  await tap(page, 'Enter scores');
  for (const key of ['3', 'OK', '4', 'OK']) await tap(page.getByRole('dialog'), key);
  await tap(page.getByRole('dialog', { name: 'Who won?' }), 'OK');

  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Choose players' }).tap();
  const sheet = page.getByRole('dialog', { name: /selected$/ });
  for (const guest of ['Guest 1', 'Guest 2']) {
    await sheet.getByRole('checkbox', { name: guest }).first().tap();
  }
  for (const friend of ['Hugo', 'Inès']) {
    await sheet.getByRole('button', { name: 'New player' }).first().tap();
    await page.getByRole('dialog').last().getByRole('textbox').first().fill(friend);
    await tap(page.getByRole('dialog').last(), 'OK');
    await expect(sheet.getByRole('checkbox', { name: friend }).first()).toBeChecked();
  }
  await tap(sheet, 'OK');
  const question = page.getByRole('dialog', { name: 'Who has this result now?' });
  await expect(question).toContainText('Guest 1 · 3 pts');
  await expectAccessible(page);
  // Going back leads to the choice, which is still there.
  await page.goBack();
  await expect(question).toHaveCount(0);
  await tap(sheet, 'OK');
  await tap(question, 'Inès');
  await expect(question).toContainText('Guest 2 · 4 pts · Winner');
  await tap(question, 'Hugo');
  await expect(results(page)).toHaveText([/1st.*Hugo.*4 pts/, /2nd.*Inès.*3 pts/]);
});

test('the question how long a play took stays on its page', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await page.clock.setSystemTime(new Date(Date.now() + 40 * 60_000));
  await results(page).getByRole('checkbox', { name: 'Bob' }).tap();
  const question = page.getByText('Did the play take 0 h 40 min?');
  await expect(question).toBeVisible();
  await tap(page, 'Backgammon');
  await expect(page.getByRole('heading', { level: 1, name: 'Backgammon' })).toBeVisible();
  await expect(question).toHaveCount(0);
});

test('the result of a player who is renamed on the way names them anew', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await tap(page.getByRole('main'), 'Bob');
  await tap(page.getByRole('dialog'), 'Bob');
  await tap(page, 'More options');
  await page.getByRole('menuitem', { name: 'Edit' }).tap();
  await page.getByRole('dialog').getByRole('textbox').first().fill('Robert');
  await tap(page.getByRole('dialog'), 'OK');
  await expect(page.getByRole('heading', { level: 1, name: 'Robert' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog', { name: 'Robert' })).toBeVisible();
});

test('on a phone that lies on its side, the players stand beside the keys', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await page.setViewportSize({ width: 844, height: 390 });
  await tap(page, 'Enter scores');
  for (const name of [/^Ana/, /^Bob/, /^OK$/]) {
    await expect(page.getByRole('dialog').getByRole('button', { name })).toBeInViewport({
      ratio: 1,
    });
  }
});

test('scores, winners and facts of a play stay as they were entered', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob', 'Carla']);

  await tap(page, 'Enter scores');
  for (const [player, score] of [
    ['Ana', '10'],
    ['Bob', '7+3'],
    ['Carla', '8'],
  ] as const) {
    for (const key of [...score, 'OK']) await tap(page.getByRole('dialog', { name: player }), key);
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
  await tap(page, 'Played in person');
  await tap(page, 'Times played: 1');
  await page.getByRole('textbox').fill('3');
  await tap(page, 'OK');
  await expect(page.getByText('Times played: 3')).toBeVisible();
  await expectAccessible(page);

  // The list shows what is stored.
  await page.goBack();
  const row = page.getByRole('main').getByRole('button', { name: /^3 Backgammon/ });
  await expect(row).toBeVisible();
  await page.reload();
  await toSection(page, 'Plays');
  await row.tap();
  await expect(results(page)).toHaveText(expected);
  await page.getByRole('tab', { name: 'Details' }).tap();
  await expect(page.getByText('Played online')).toBeVisible();
  await expect(page.getByText('Times played: 3')).toBeVisible();
});

test('a double tap on a play opens it and leaves open who won', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob', 'Cleo', 'Dan', 'Eva']);
  const faces = page.getByRole('checkbox', { name: 'Winner' });
  const places = await Promise.all((await faces.all()).map(face => face.boundingBox()));
  await page.goBack();
  await toSection(page, 'Plays');
  const row = await page
    .getByRole('button', { name: /Backgammon/ })
    .last()
    .boundingBox();
  // The other face moves to the place of the finger.
  const place = places.find(
    face => face && row && face.y > row.y && face.y < row.y + row.height - 20,
  );
  const [x, y] = [(place?.x ?? 0) + 20, (place?.y ?? 0) + 20];
  const screen = await page.context().newCDPSession(page);
  // The browser itself has the time of the computer.
  const start = await page.evaluate(() => (performance.timeOrigin + performance.now()) / 1000);
  const touch = async (timestamp: number) => {
    await screen.send('Input.dispatchTouchEvent', {
      type: 'touchStart',
      touchPoints: [{ x, y }],
      timestamp,
    });
    await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
  };
  await touch(start);
  await expect(page.getByRole('heading', { level: 1, name: 'Backgammon' })).toBeVisible();
  // However long a busy computer took until here.
  await touch(start + 0.15);
  await expect(faces).toHaveCount(5);
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(0);
});

test('the score sheet of a game adds up the points of a play', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  await page.getByRole('heading', { level: 1 }).getByRole('button').tap();
  await page.getByRole('tab', { name: 'Final scoring' }).tap();
  for (const category of ['Towns', 'Roads']) {
    await tap(page, 'Add category');
    await page.getByRole('dialog').getByRole('textbox').first().fill(category);
    await tap(page.getByRole('dialog'), 'OK');
    await expect(page.getByRole('dialog')).toBeHidden();
  }
  await page.goBack();

  // From cell to cell, each line for everybody.
  await tap(page, 'Final scoring');
  await tap(page, 'Towns, Ana: –');
  for (const [name, keys] of [
    ['Ana · Towns', '5'],
    ['Bob · Towns', '4'],
    ['Ana · Roads', '0'],
    ['Bob · Roads', '2+3'],
  ] as const) {
    const pad = page.getByRole('dialog', { name });
    for (const key of [...keys, 'OK']) await tap(pad, key);
  }
  await expect(page.getByRole('checkbox', { name: 'Bob: 9' })).toBeChecked();
  await expectAccessible(page);
  await tap(page, 'Save results');
  await expect(results(page)).toHaveText([/1st.*Bob.*9 pts/, /2nd.*Ana.*5 pts/]);

  // Looking at the sheet asks nothing; after a change, going back offers to take the result over.
  await tap(page, 'Final scoring');
  await expect(page.getByRole('checkbox', { name: 'Bob: 9' })).toBeChecked();
  await page.goBack();
  await expect(results(page).first()).toBeVisible();
  await tap(page, 'Final scoring');
  await tap(page, 'Towns, Ana: 5');
  for (const key of ['+', '6', 'OK']) await tap(page.getByRole('dialog'), key);
  await expect(page.getByRole('checkbox', { name: 'Ana: 11' })).toBeChecked();
  await page.goBack();
  await tap(page.getByRole('dialog', { name: 'Use these results?' }), 'OK');
  await expect(results(page)).toHaveText([/1st.*Ana.*11 pts/, /2nd.*Bob.*9 pts/]);
});

test('a corrected score asks again who won, unless the winner was marked without points', async ({
  page,
}) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob'], { winner: 'Ana' });
  const pad = page.getByRole('dialog');
  const enter = async (keys: string) => {
    for (const key of [...keys, 'OK']) await tap(pad, key);
  };
  await tap(page, 'Points: Ana');
  await enter('5');
  await enter('9');
  await expect(pad).toBeHidden();
  await expect(results(page)).toHaveText([/1st.*Ana.*5 pts/, /2nd.*Bob.*9 pts/]);

  await page.getByRole('checkbox', { name: 'Winner: Ana' }).tap();
  await page.getByRole('checkbox', { name: 'Winner: Bob' }).tap();
  await tap(page, 'Points: Bob, 9');
  await tap(pad, 'Clear');
  await enter('3');
  await expect(pad.getByRole('checkbox', { checked: true })).toHaveText(/Ana/);
  await tap(pad, 'OK');
  await expect(results(page)).toHaveText([/1st.*Ana.*5 pts/, /2nd.*Bob.*3 pts/]);
  await expect(page.getByRole('checkbox', { name: 'Winner: Bob' })).not.toBeChecked();
});

test('who is asked who has won can say that the lowest score wins', async ({ page }) => {
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob', 'Carla']);
  await tap(page, 'Enter scores');
  for (const key of ['5', 'OK', '3', 'OK', '9', 'OK']) await tap(page.getByRole('dialog'), key);
  const question = page.getByRole('dialog', { name: 'Who won?' });
  await expect(question.getByRole('checkbox', { checked: true })).toHaveText(/Carla/);
  await tap(question, 'The highest score wins');
  await expect(question.getByRole('checkbox', { checked: true })).toHaveText(/Bob/);
  await expectAccessible(page);
  await tap(question, 'OK');
  await expect(results(page)).toHaveText([/1st.*Bob/, /2nd.*Ana/, /3rd.*Carla/]);
  // It is a setting of the game.
  await tap(page, 'Backgammon');
  await expect(page.getByRole('button', { name: 'The lowest score wins' })).toBeVisible();
});

test('going back closes an open menu, and only then the page', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bo']);
  const menu = page.getByRole('button', { name: 'More options' });
  await menu.tap();
  await expect(menu).toHaveAttribute('aria-expanded', 'true');
  await page.goBack();
  await expect(menu).toHaveAttribute('aria-expanded', 'false');
  await expect(page.getByRole('heading', { level: 1, name: 'Backgammon' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('button', { name: 'New play' })).toBeVisible();
});

test('the round button covers nothing that can be tapped', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bo', 'Cleo', 'Dan', 'Eve', 'Finn']);
  const menu = page.getByRole('button', { name: 'More options' });
  await expect(page.getByRole('button', { name: 'Enter scores' })).toBeInViewport({ ratio: 1 });
  const covered = await menu.evaluate(button => {
    const { left, right, top, bottom } = button.getBoundingClientRect();
    return [left, (left + right) / 2, right - 1]
      .flatMap(x =>
        [top, (top + bottom) / 2, bottom - 1].map(y => document.elementsFromPoint(x, y)),
      )
      .flat()
      .map(element => element.closest('button, a, [role=button], [role=checkbox]'))
      .filter(tappable => tappable && tappable !== button)
      .map(tappable => tappable?.getAttribute('aria-label'));
  });
  expect(covered).toEqual([]);
});

test('on a page where the round button floats, the last row can be scrolled clear of it', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 440 });
  await page.goto('/');
  await logFirstPlay(page, 'Backgammon', ['Ana']);
  await page.getByRole('heading', { level: 1 }).getByRole('button').tap();
  const last = page.getByRole('button', { name: 'Add custom field' });
  await last.waitFor();
  await page.mouse.move(180, 300);
  await page.mouse.wheel(0, 5000);
  const menu = await page.getByRole('button', { name: 'More options' }).boundingBox();
  const getEnd = async () => {
    const box = await last.boundingBox();
    return box && box.y + box.height;
  };
  await expect.poll(getEnd).toBeLessThanOrEqual(menu?.y ?? 0);
});
