import AxeBuilder from '@axe-core/playwright';
import { expect, type Locator, type Page } from '@playwright/test';
import type { Backup } from '../src/services/backup/backup';
import { findFaintTexts } from './faint_texts';
import { Tour } from './tour';

export const tap = (place: Page | Locator, name: string | RegExp) =>
  place.getByRole('button', { name, exact: true }).tap();

/**
 * A section of the bar below. The rows of the one before can be found until it shows, and a tap on
 * them would be lost.
 */
export async function toSection(page: Page, name: string) {
  await tap(page.getByRole('navigation'), name);
  const title = name === 'Home' ? 'Ludorin' : name;
  await expect(page.getByRole('heading', { level: 1, name: title, exact: true })).toBeVisible();
}

/** A section or a page that the section "More" lists. */
export async function toListed(page: Page, name: string) {
  await toSection(page, 'More');
  const beginning = new RegExp(`^${name}`);
  await tap(page.getByRole('main'), beginning);
  await expect(page.getByRole('heading', { level: 1, name: beginning })).toBeVisible();
}

/** The text that somebody types into the dialog on top. */
async function enter(page: Page, text: string) {
  await page.getByRole('dialog').last().getByRole('textbox').first().fill(text);
  await tap(page.getByRole('dialog').last(), 'OK');
}

/** Brings new people to the table of a new play. */
export async function addPlayers(page: Page, players: readonly string[]) {
  await page.getByRole('heading', { level: 2 }).filter({ hasText: 'Players' }).tap();
  await tap(page, 'Choose players');
  const sheet = page.getByRole('dialog', { name: /selected$/ });
  for (const player of players) {
    await sheet.getByRole('button', { name: 'New player' }).first().tap();
    await enter(page, player);
    await expect(sheet.getByRole('checkbox', { name: player })).toBeChecked();
  }
  await tap(sheet, 'OK');
  // While it fades away, it still has a checkbox for everybody.
  await expect(sheet).toHaveCount(0);
}

/** With an empty log: everything that the play needs is added on the way. */
export async function logFirstPlay(
  page: Page,
  game: string,
  players: readonly string[],
  { winner }: { winner?: string } = {},
) {
  await toSection(page, 'Plays');
  await tap(page, 'New play');
  await page.getByRole('button', { name: 'Create game' }).last().tap();
  await enter(page, game);
  await expect(page.getByRole('main').getByRole('heading', { name: game })).toBeVisible();
  await addPlayers(page, players);
  if (winner) await page.getByRole('checkbox', { name: winner }).tap();
  await tap(page, 'Save');
  await expect(page.getByRole('heading', { level: 1, name: game })).toBeVisible();
}

/** Brings a whole log onto the device, as a backup from another one does. */
export async function restore(page: Page, backup: string | Backup, language = 'en') {
  const tour = await chooseBackup(page, backup, language);
  await expect(page.getByText(tour.text('notif_download_completed_title'))).toBeVisible({
    timeout: 120_000,
  });
  await page.goto('/');
}

/** The job that restores it has begun. */
export async function chooseBackup(page: Page, backup: string | Backup, language = 'en') {
  const tour = new Tour(page, language);
  await tour.home();
  await tour.tap('settings');
  await tour.tap('backup');
  const choosing = page.waitForEvent('filechooser');
  await tour.tap('ludorin_backup');
  const file =
    typeof backup === 'string'
      ? backup
      : {
          name: 'log.json',
          mimeType: 'application/json',
          buffer: Buffer.from(JSON.stringify(backup)),
        };
  await (await choosing).setFiles(file);
  await tour.tap('ok');
  return tour;
}

/**
 * Colours count, so what still fades in is waited for. Initials in the colours of their owners are
 * decoration: the names stand beside them.
 */
export async function expectAccessible(page: Page) {
  await page.waitForFunction(() =>
    document.getAnimations().every(
      ({ playState, effect, timeline }) =>
        playState !== 'running' ||
        // One that follows scrolling never ends.
        timeline !== document.timeline ||
        effect?.getComputedTiming().endTime === Infinity,
    ),
  );
  const axe = new AxeBuilder({ page }).exclude('span[aria-hidden]');
  expect((await axe.analyze()).violations).toEqual([]);
  expect(await findFaintTexts(page)).toEqual([]);
  const { unheard, hasFocus } = await page.evaluate(nameless => {
    const named = [...document.querySelectorAll('[aria-label], [aria-labelledby]')];
    return {
      unheard: named
        .filter(each => each.matches(nameless))
        .map(each => each.outerHTML.slice(0, 200)),
      hasFocus: document.activeElement !== document.body,
    };
  }, nameless);
  expect(unheard, 'names that no screen reader says').toEqual([]);
  expect(hasFocus, 'something has the focus').toBe(true);
}

/** Elements that cannot have a name, whatever their attributes say. */
const nameless = ['li', 'p', 'div', 'span', 'b', 'dt', 'dd', 'small', 'strong']
  .map(element => `${element}:not([role])`)
  .concat('[role=listitem]', '[role=presentation]')
  .join();

export const signIn = (page: Page, user: string, password?: string) =>
  new Tour(page, 'en').signIn(user, password);

/** Makes a backup of that kind and keeps it where `path` says. */
export async function saveBackup(page: Page, kind: 'zip' | 'tar', path: string) {
  await page.goto('/');
  await tap(page, 'Settings');
  await tap(page, /^Backup/);
  await tap(page, /^Create backup/);
  await tap(page, RegExp(`\\(\\.${kind}\\)`));
  const download = page.waitForEvent('download');
  await tap(page, 'Share');
  await (await download).saveAs(path);
}

/**
 * Whether the workers of the page can write to files. The browser's own limit lets through what fits into the room
 * that a file already has, and SQLite's log of changes often has some.
 */
export async function setFull(page: Page, isFull: boolean) {
  for (const worker of page.workers()) {
    await worker.evaluate(isFull => {
      const files: { write: unknown; writeToDisk?: unknown } = FileSystemSyncAccessHandle.prototype;
      files.writeToDisk ??= files.write;
      files.write = isFull ? () => 0 : files.writeToDisk;
    }, isFull);
  }
}
