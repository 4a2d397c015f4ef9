/*
 * Walks through pages that lie on top of each other and back again, and checks that each is found
 * as it was left. The log has two games with 14 plays each, and the notes of a play name its
 * evening and game, so a test can tell exactly which play is open. Covered pages stay in the
 * document, which is why the helpers search within the visible main element. The second half
 * records animations in the page to see which covers fly.
 */
import { testBackup } from '../src/services/backup/test_backup';
import { expect, type Page, test } from './test';
import { restore, tap, toSection } from './user';

/**
 * Day 0 becomes the first of the month, so evenings(1, '2024-03') runs from 2024-03-01 to
 * 2024-03-14, one play a day. The padding keeps the dates in the form the log uses.
 */
const evenings = (gameId: number, month: string) =>
  Array.from({ length: 14 }, (_, day) => ({
    gameId,
    playDate: `${month}-${String(day + 1).padStart(2, '0')} 20:00:00`,
    notes: `Evening ${day + 1} of game ${gameId}`,
  }));

/**
 * Plays 1 to 14 belong to game 1 and plays 15 to 28 to game 2. The 28 entries of playersPlays put
 * the first player into each of them.
 */
const log = testBackup({
  games: [
    { name: 'Harbour', own: 1, visible: 1 },
    { name: 'Attic', own: 1, visible: 1 },
  ],
  players: [{ name: 'Zoe', me: 1 }, { name: 'Adam' }],
  plays: [...evenings(1, '2024-03'), ...evenings(2, '2024-02')],
  playersPlays: Array.from({ length: 28 }, (_, index) => ({ playId: index + 1, playerId: 1 })),
});

/** The pages below the one on top are there, but cannot be seen. */
const shown = (page: Page) => page.getByRole('main').filter({ visible: true });
const heading = (page: Page) => shown(page).getByRole('heading', { level: 1 });
const rows = (page: Page) => shown(page).getByRole('listitem');

async function expectNotes(page: Page, text: string) {
  await shown(page).getByRole('tab', { name: 'Notes' }).tap();
  await expect(shown(page).getByText(text)).toBeVisible();
}

const openPlaysOfGame = (page: Page) => shown(page).getByRole('tab', { name: 'Plays' }).tap();

test('each page on the way back is as it was left, and what is done there hits what it shows', async ({
  page,
}) => {
  await restore(page, log);
  await toSection(page, 'Games');
  await tap(page, /^Harbour/);
  await openPlaysOfGame(page);
  await rows(page).nth(11).scrollIntoViewIfNeeded();
  const place = await rows(page).nth(11).boundingBox();

  // A play, its game, another play of that game, and back.
  await rows(page).nth(11).getByRole('button').tap();
  // The newest play comes first: row 0 is evening 14, so row 11 is evening 14 − 11 = 3.
  await expectNotes(page, 'Evening 3 of game 1');
  // This puts a second page of the same game on top of the play, with the first one still below.
  // The way back has to keep the two apart.
  await heading(page).getByRole('button').tap();
  await openPlaysOfGame(page);
  await rows(page).first().getByRole('button').tap();
  await expectNotes(page, 'Evening 14 of game 1');
  await page.goBack();
  await expect(shown(page).getByRole('tab', { name: 'Info' })).toBeVisible();
  // The first step back left evening 14 for the upper page of the game, and this one leaves that
  // page for evening 3.
  await page.goBack();
  await expect(shown(page).getByText('Evening 3 of game 1')).toBeVisible();

  await tap(shown(page), 'More options');
  // Evening 14 was opened last, but the page in sight is evening 3, and that is the play that has
  // to go.
  await shown(page).getByRole('menuitem', { name: 'Delete' }).tap();
  await tap(page.getByRole('dialog'), 'Delete');
  await expect(shown(page).getByText(/^13 plays/)).toBeVisible();
  // One row less, and the list has not jumped.
  const moved = async () =>
    Math.abs(((await rows(page).nth(11).boundingBox())?.y ?? 0) - (place?.y ?? 0));
  // The difference is taken without its sign, so a shift of 80 pixels or more fails in either
  // direction. A row without a box counts as y = 0.
  await expect.poll(moved).toBeLessThan(80);
  await rows(page).first().getByRole('button').tap();
  // Evening 14 is still the first row, so the deletion did not hit the play that was opened last.
  await expectNotes(page, 'Evening 14 of game 1');
});

for (const reducedMotion of ['no-preference', 'reduce'] as const) {
  test(`covers fly back to their rows, with the motion ${reducedMotion}`, async ({ page }) => {
    const errors: Error[] = [];
    // Uncaught errors of the page do not fail a test by themselves, so they are collected here and
    // compared at the end.
    page.on('pageerror', error => errors.push(error));
    await restore(page, log);
    await page.emulateMedia({ reducedMotion });
    // The handle refers to the living array in the page, which goes on filling as animations
    // start. Array and changed method belong to this document, so they are set up after the
    // restore, and a reload later in the test would lose them.
    const flown = await page.evaluateHandle(() => {
      const tags: string[] = [];
      const { animate } = Element.prototype;
      Element.prototype.animate = function (...how) {
        if (this instanceof HTMLElement && this.dataset.tag) tags.push(this.dataset.tag);
        // The original method still runs on the same element, so the covers really move.
        return animate.apply(this, how);
      };
      return tags;
    });

    await toSection(page, 'Games');
    await tap(page, /^Harbour/);
    await openPlaysOfGame(page);
    await rows(page).first().getByRole('button').tap();
    await expectNotes(page, 'Evening 14 of game 1');
    // Whether they also flew there depends on how fast the pages came.
    await flown.evaluate(tags => tags.splice(0));
    await page.goBack();
    await expect(shown(page).getByRole('tab', { name: 'Info' })).toBeVisible();
    await page.goBack();
    // A tap counts while the cover is still on its way.
    await tap(page, /^Attic/);
    await expect(heading(page)).toHaveText('Attic');
    // This is a copy of the array at this moment. Flights that start later are not in it.
    const tags = await flown.jsonValue();
    // The rows of the plays had no cover, as all are of that game.
    const expected = reducedMotion === 'reduce' ? [] : ['imageGameHeroTag_1'];
    // Other tags are ignored, but the cover of game 1 has to fly exactly once, or not at all with
    // reduced motion.
    expect(tags.filter(tag => tag === 'imageGameHeroTag_1')).toEqual(expected);
    await page.goBack();
    const cover = shown(page)
      .getByRole('button', { name: /^Harbour/ })
      .locator('[data-tag]');
    // The tap on the other game came during the flight. The cover in the row must not stay hidden
    // because of that.
    await expect(cover).toHaveCSS('opacity', '1');
    expect(errors).toEqual([]);
  });
}
