/*
 * Tries the real database in a real browser against sudden ends, damaged files and a full disk.
 * The tests run here, but the work is done by functions that the served page puts on its global
 * object and that are called through evaluate. A browser can be killed and opened again within one
 * test, and what it finds then is compared with what was reported as saved.
 */
import type { DatabasePage } from './database_page';
import { KilledBrowser, serveModule } from './killed_browser';
import { expect, type Page, test } from './test';

declare const database: DatabasePage;

let server: Awaited<ReturnType<typeof serveModule>>;
let browser: KilledBrowser;

test.beforeAll(async () => {
  server = await serveModule('/e2e/database_page.ts');
});
test.afterAll(() => server.close());

test.beforeEach(() => {
  browser = new KilledBrowser();
});
test.afterEach(() => browser.remove());

async function openPage(): Promise<Page> {
  const page = await browser.open(server.address);
  // The page's module sets this global when it has run, and calling it earlier would fail.
  await page.waitForFunction(() => 'database' in globalThis);
  return page;
}

test('killing the browser while it saves loses no saved play and leaves no half one', async () => {
  const saved: number[] = [];
  for (let round = 1; round <= 3; round++) {
    const page = await openPage();
    const found = await page.evaluate(() => database.inspect());
    expect(found).toMatchObject({ halfPlays: 0, strayPlayers: 0, integrity: 'ok' });
    // More plays than reported may be found, because the browser can die between storing a play
    // and telling of it. Fewer may not.
    expect(found.plays).toEqual(expect.arrayContaining(saved));

    page.on('console', message => {
      // “saved 12” gives 12. The page writes this only after the transaction has ended, so each
      // number collected here is a promise.
      const [, play] = /^saved (\d+)$/.exec(message.text()) ?? [];
      if (play) saved.push(Number(play));
    });
    const before = saved.length;
    // This isn't awaited, as the loop in the page runs until the browser is killed. The call is
    // rejected then, which is expected.
    page.evaluate(() => database.savePlays()).catch(() => {});
    await expect.poll(() => saved.length, { timeout: 30_000 }).toBeGreaterThan(before + 40);
    await browser.kill();
  }
});

for (const [part, start] of [
  ['beginning', 4096],
  ['middle', 300_000],
] as const) {
  test(`a file with a damaged ${part} stays until a new one is whole`, async () => {
    const page = await openPage();
    const reload = async () => {
      await page.reload();
      await page.waitForFunction(() => 'database' in globalThis);
    };
    await page.evaluate(start => database.damage(start), start);
    await reload();
    expect(await page.evaluate(() => database.isDamaged())).toBe(true);
    // The new log is given up before its end, so the damaged file must still be in its place.
    await expect(page.evaluate(() => database.startAnew(false))).rejects.toThrow('full');
    expect(await page.evaluate(() => database.isDamaged())).toBe(true);

    await page.evaluate(() => database.startAnew(true));
    expect(await page.evaluate(() => database.isDamaged())).toBe(false);
    await reload();
    expect(await page.evaluate(() => database.inspect())).toMatchObject({
      plays: [1],
      integrity: 'ok',
    });
  });
}

test('what was saved is still there if the disk damages the log of changes', async () => {
  const page = await openPage();
  await page.evaluate(() => database.saveSecurely());
  await browser.kill();
  const next = await openPage();
  // The number of bytes written over. Zero would mean that no log of changes was found, and the
  // test would prove nothing. It has to run before inspect, which opens the database.
  expect(await next.evaluate(() => database.damageChanges())).toBeGreaterThan(0);
  expect((await next.evaluate(() => database.inspect())).plays).toEqual([1]);
});

test('a full device is named, and what was saved before stays', async () => {
  const page = await openPage();
  // Opens the database while there is still room.
  await page.evaluate(() => database.inspect());
  const devTools = await page.context().newCDPSession(page);
  const { origin } = new URL(server.address);
  await devTools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 2_000_000 });
  // Each play carries 3,200 characters of notes, so some 600 of them fill the 2,000,000 bytes and
  // end the loop.
  expect(await page.evaluate(() => database.savePlays())).toBe('storage_full');
  const found = await page.evaluate(() => database.inspect());
  expect(found).toMatchObject({ halfPlays: 0, strayPlayers: 0, integrity: 'ok' });
  expect(found.plays.length).toBeGreaterThan(0);
});
