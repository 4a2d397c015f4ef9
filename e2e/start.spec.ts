/*
 * Covers how the application starts and what may get in its way: no connection, a broken state,
 * missing features of the browser, no room, a second window. Faults are mostly put in with scripts
 * that run before those of the page, so they have to be added before the load they are meant for.
 * The helpers open the start page or the settings by a full load, and so each call of them is also
 * a new start.
 */
import { spawnSync } from 'node:child_process';
import { expect, type Page, test } from './test';
import { expectAccessible, logFirstPlay, tap, toSection } from './user';

const open = async (page: Page) => {
  await page.goto('/');
  await expect(page.getByRole('heading', { level: 1, name: 'Ludorin' })).toBeVisible();
};

/**
 * The button and the heading carry the same words, so one name is enough, also in another
 * language.
 */
const openSettings = async (page: Page, name = 'Settings') => {
  await open(page);
  await page.getByRole('button', { name }).click();
  await expect(page.getByRole('heading', { level: 1, name })).toBeVisible();
};

const chooseDarkTheme = async (page: Page) => {
  await tap(page, /^Customisation/);
  await tap(page, /^Choose a theme/);
  await tap(page, 'Dark');
};

/**
 * Written as the browser reports computed colours, spaces included, because it is compared as a
 * string.
 */
const dark = 'rgb(22, 32, 42)';

const expectDarkTheme = (page: Page) =>
  expect(page.locator('html')).toHaveCSS('background-color', dark);

test('works without a connection after the first visit', async ({ page, context }) => {
  await open(page);
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready;
  });
  await expect(page.locator('link[rel=manifest]')).toHaveCount(1);
  // The first load came before the service worker was ready. This one gives it the chance to serve
  // the page while there is still a connection.
  await page.reload();
  await context.setOffline(true);
  await openSettings(page);
  await chooseDarkTheme(page);

  // A full load without a connection: the document and its scripts have to come from what was
  // kept.
  await page.goto('/');
  await toSection(page, 'Plays');
  await tap(page, 'New play');
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await tap(page, 'Scan a play');
  // This browser has none. Without what reads the codes, it would not have been asked for.
  await expect(page.getByText(/^The camera can’t be used/)).toBeVisible();
});

/** Before the application has been loaded. */
const noteFirstColour = (page: Page) =>
  page.addInitScript(() =>
    addEventListener('DOMContentLoaded', () => {
      // The colour is kept as a global, where the tests read it by name. Each later load notes its
      // own, so the value is that of the latest start.
      const { backgroundColor } = getComputedStyle(document.documentElement);
      Object.assign(globalThis, { firstColour: backgroundColor });
    }),
  );

test('a device that has become dark since is not dazzled by the next start', async ({ page }) => {
  await page.emulateMedia({ colorScheme: 'light' });
  await open(page);
  // The application is left before the device turns dark. If it stayed open it could notice the
  // change, and the next start would already know.
  await page.goto('about:blank');
  await page.emulateMedia({ colorScheme: 'dark' });
  await noteFirstColour(page);
  await page.goto('/');
  expect(await page.evaluate('firstColour')).toBe(dark);
});

test('theme and colour apply at once, the language after a restart, and all of them stay', async ({
  page,
}) => {
  await openSettings(page);
  await chooseDarkTheme(page);
  await expectDarkTheme(page);
  await tap(page, /^Choose the main colour/);
  await page.getByRole('radio', { name: 'Green' }).click();
  await expect(page.getByRole('radio', { name: 'Green' })).toBeChecked();
  await tap(page, 'OK');
  await tap(page, 'Back');
  await tap(page, /^Language/);
  await tap(page, /^Deutsch/);
  await expect(page.getByText('Restart the app to see the new language')).toBeVisible();

  // The script works from the next load on, so it has to be added before the restart.
  await noteFirstColour(page);
  await tap(page.getByRole('dialog'), 'Restart');
  await expect(page.getByRole('button', { name: 'Einstellungen' })).toBeVisible();
  await openSettings(page, 'Einstellungen');
  // Opening the settings loaded the page once more, so this is the first colour of that load, with
  // the chosen theme coming from the storage.
  expect(await page.evaluate('firstColour')).toBe(dark);
  await expect(page.locator('html')).toHaveAttribute('lang', 'de');
  await expectDarkTheme(page);
});

test('a broken state is kept aside and the application opens', async ({ page }) => {
  const errors: string[] = [];
  // Listening starts before the application opens, as the message comes during its start.
  page.on('console', message => message.type() === 'error' && errors.push(message.text()));
  // An open application would save its own state over it.
  await page.goto('/assets/images/icon.svg');
  // The text breaks off after a comma, so it cannot be parsed. The image has the same origin as
  // the application and therefore the same storage.
  await page.evaluate(() => localStorage.setItem('app', '{"appTheme":1,'));
  await open(page);
  // The broken text has to be kept unchanged, under another key.
  expect(await page.evaluate(() => localStorage.getItem('app.unreadable'))).toBe('{"appTheme":1,');
  await expect.poll(() => errors.filter(error => error.includes('saved state'))).toHaveLength(1);
});

/**
 * From the message that is expected to what brings it about. These functions run in the page, not
 * here, so they can use nothing else from this module.
 */
const obstacles: Record<string, () => void> = {
  'This browser is too old to keep your plays': () => {
    Reflect.deleteProperty(globalThis, 'BroadcastChannel');
  },
  // As in a private window of Firefox.
  'This browser doesn’t let the app store your plays': () => {
    StorageManager.prototype.getDirectory = () =>
      Promise.reject(new DOMException('Security error', 'SecurityError'));
  },
};
for (const [message, obstruct] of Object.entries(obstacles)) {
  test(`is told at the start: ${message}`, async ({ page }) => {
    await page.addInitScript(obstruct);
    await page.goto('/');
    await expect(page.getByRole('heading', { name: 'Ludorin can’t run here' })).toBeVisible();
    await expect(page.getByText(message)).toBeVisible();
  });
}

test('a device without any room still shows the log', async ({ page, context }) => {
  await open(page);
  // The play is saved while there is still room. After that the quota is a single byte, so the
  // next start can read the log but has no space to write.
  await logFirstPlay(page, 'Backgammon', ['Ana', 'Bob']);
  const devTools = await context.newCDPSession(page);
  const { origin } = new URL(page.url());
  await devTools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1 });
  await open(page);
  await toSection(page, 'Plays');
  await tap(page, /^Backgammon/);
  await expect(page.getByRole('main').getByText('Ana')).toBeVisible();
});

test('a crash report leads to a line of the source', async ({ page }) => {
  await openSettings(page);
  await page.getByRole('checkbox', { name: /^Send error and usage reports/ }).tap();
  // The consent is given first, on a healthy page. The fault takes effect at the next load.
  await page.addInitScript(() => {
    StorageManager.prototype.persisted = () => {
      throw new Error('Out of order');
    };
  });
  // The waiting starts before the load, because the report may be sent during it.
  const reporting = page.waitForRequest('**/api/crash');
  await page.goto('/');
  // The body is the one the application really sent, so the script has to cope with a genuine
  // stack.
  const report = { kind: 'crash', time: '2026-12-27', body: (await reporting).postDataJSON() };
  // A full disk had no room for the rest of the second line.
  const input = `{"kind":"crash","body":{"stack":5}}
{"kind":"crash","ti server[12]: ${JSON.stringify(report)}\n`;
  const { stdout, stderr } = spawnSync('node', ['scripts/explain_crashes.js'], {
    input,
    encoding: 'utf8',
  });
  // One entry is counted as unreadable. The good report begins in the middle of the second line
  // and still has to be found.
  expect(stderr).toContain('could not be read: 1');
  expect(stdout).toContain('Error: Out of order');
  // The place is path, line and column, followed on the next line by the source itself. The
  // numbers are left open, so that editing that module does not break the test.
  expect(stdout).toMatch(
    /src\/platform\/persistent_storage\.ts:\d+:\d+.*\n.*storage\.persisted\(\)/,
  );
});

test('only one tab has the application, and another can take over', async ({ page, context }) => {
  await open(page);
  // A page of the same context shares storage and locks with the first, as another tab of the same
  // browser does.
  const second = await context.newPage();
  await second.goto('/');
  await expect(second.getByText('open in another window')).toBeVisible();
  await tap(second, 'Use it here');
  await expect(second.getByRole('button', { name: 'Settings' })).toBeVisible();
  // The first window has to give way without being reloaded.
  await expect(page.getByText('open in another window')).toBeVisible();
});

test('the page that this one replaces is not taken for another window', async ({ page }) => {
  // It is gone as soon as the application has asked for the first time.
  await page.addInitScript(() => {
    const { locks } = navigator;
    const { promise: gone, resolve: go } = Promise.withResolvers<void>();
    // The page takes the lock itself, in place of the one that is being left, and holds it until
    // the promise is resolved.
    void locks.request('application', () => gone);
    // The original method is bound, as it needs its own object and is hidden by the replacement
    // below.
    const request = locks.request.bind(locks) as (...how: unknown[]) => unknown;
    Object.assign(locks, {
      request(...how: unknown[]) {
        // The real request goes first, while the lock is still held, and then it is let go. The
        // other way round the application might find it free, and nothing would be tested.
        const answer = request(...how);
        go();
        return answer;
      },
    });
  });
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'Settings' })).toBeVisible();
});

test('the back gesture closes one dialog or page at a time', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await openSettings(page);
  await tap(page, /^Customisation/);
  await tap(page, /^Choose a theme/);
  await expect(page.getByRole('dialog')).toBeVisible();
  // The page below must still be there after this step: one gesture may not close the dialog and
  // the page together.
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Customisation' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { level: 1, name: 'Settings' })).toBeVisible();
});

for (const colorScheme of ['light', 'dark'] as const) {
  test(`people with a screen reader or weak eyes can use it, ${colorScheme}`, async ({ page }) => {
    await page.emulateMedia({ colorScheme });
    await open(page);
    await expectAccessible(page);
    await openSettings(page);
    await expectAccessible(page);
    await tap(page, /^Language/);
    // The check has to wait for the dialog, or it would look at the page before it.
    await expect(page.getByRole('dialog')).toBeVisible();
    await expectAccessible(page);
  });
}
