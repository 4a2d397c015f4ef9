import { expect, type Page, test } from '@playwright/test';
import { type BggForTests, startBggForTests } from '../fake_bgg/with_relay';
import type { ImportPage } from './import_page';
import { KilledBrowser, serveModule } from './killed_browser';

declare const log: ImportPage;

let bgg: BggForTests;
let server: Awaited<ReturnType<typeof serveModule>>;
let browser: KilledBrowser;

test.beforeAll(async () => {
  browser = new KilledBrowser();
  bgg = await startBggForTests();
  server = await serveModule('/e2e/import_page.ts', { '/api': { target: bgg.address } });
});
test.afterAll(async () => {
  await browser.remove();
  await server.close();
  await bgg.close();
});

async function openPage(): Promise<Page> {
  const page = await browser.open(server.address);
  await page.waitForFunction(() => 'log' in globalThis);
  return page;
}

const whole = { playsWithoutGame: 0, playsWithoutPlayers: 0, resultsWithoutPlayer: 0 };

test('an import outlives a killed browser: the log is whole, and the next one completes it', async () => {
  test.setTimeout(180_000);
  for (const moment of [/^Adding games: \d\d/, /^Saving plays: \d\d/, /^Saving plays: 0/]) {
    const page = await openPage();
    const reached = page.waitForEvent('console', message => moment.test(message.text()));
    page.evaluate(() => log.download('demo')).catch(() => {});
    await reached;
    await browser.kill();
  }

  const page = await openPage();
  expect(await page.evaluate(() => log.inspect())).toMatchObject(whole);
  expect(await page.evaluate(() => log.download('demo'))).toBe('completed');
  const complete = { ...whole, games: 254, plays: 230, distinctPlays: 230 };
  expect(await page.evaluate(() => log.inspect())).toMatchObject(complete);

  // The covers are looked at when everything else is there.
  const colored = () => page.evaluate(async () => (await log.inspect()).coversWithColors);
  await expect.poll(colored, { timeout: 60_000 }).toBeGreaterThan(20);
});
