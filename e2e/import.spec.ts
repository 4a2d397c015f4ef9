/*
 * Kills a browser in the middle of its work and checks that its log is still whole when the same
 * profile is opened again. The tests share one profile, one BGG for tests and one server, which
 * serves the page with the real application and passes its requests on. What happens in the page
 * goes through the functions it offers as log.
 */
import { type BggForTests, startBggForTests } from '../fake_bgg/with_relay';
import type { ImportPage } from './import_page';
import { KilledBrowser, serveModule } from './killed_browser';
import { expect, type Page, test } from './test';

/**
 * Exists only in the page. The functions given to evaluate run there, and this line merely tells
 * the compiler its type.
 */
declare const log: ImportPage;

let bgg: BggForTests;
let server: Awaited<ReturnType<typeof serveModule>>;
let browser: KilledBrowser;

test.beforeAll(async () => {
  browser = new KilledBrowser();
  // Has to run before the server is started, which needs its address for the proxy.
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
  // The module sets log at its very end, after the application has started.
  await page.waitForFunction(() => 'log' in globalThis);
  return page;
}

const whole = { playsWithoutGame: 0, playsWithoutPlayers: 0, resultsWithoutPlayer: 0 };

test('an import outlives a killed browser: the log is whole, and the next one completes it', async () => {
  // Texts that the page writes to its console. Two digits mean that ten or more are done: "Saving
  // plays: 12" matches, "Saving plays: 7" does not.
  for (const moment of [/^Adding games: \d\d/, /^Saving plays: \d\d/, /^Saving plays: 0/]) {
    const page = await openPage();
    const reached = page.waitForEvent('console', message => moment.test(message.text()));
    const finished = page.evaluate(() => log.download('demo'));
    // The import before may have saved everything until its browser was killed; then this one has nothing to save.
    await Promise.race([reached, finished]);
    await browser.kill();
    // Both promises may fail when the browser dies. They are awaited here so that this does not
    // end the test.
    await Promise.allSettled([reached, finished]);
  }

  const page = await openPage();
  expect(await page.evaluate(() => log.inspect())).toMatchObject(whole);
  expect(await page.evaluate(() => log.download('demo'))).toBe('completed');
  // As many distinct plays as plays: what was saved before a kill has not been saved a second
  // time.
  const complete = { ...whole, games: 254, plays: 230, distinctPlays: 230 };
  expect(await page.evaluate(() => log.inspect())).toMatchObject(complete);

  // The covers are looked at when everything else is there.
  const colored = () => page.evaluate(async () => (await log.inspect()).coversWithColors);
  await expect.poll(colored, { timeout: 60_000 }).toBeGreaterThan(20);
});

test('a browser killed after an edit, a deletion and a new play loses none of them, here or on BGG', async () => {
  let page = await openPage();
  await page.evaluate(() => log.signIn('demo'));
  await page.evaluate(() => log.download('demo'));
  // BGG hears nothing more of this page.
  await page.route('**/api/bgg/**', () => {});
  // The route above neither answers nor passes anything on, so the changes exist only in this
  // browser when it is killed.
  const changed = await page.evaluate(() => log.changePlays('What a comeback'));
  await browser.kill();

  page = await openPage();
  expect(await page.evaluate(() => log.download('demo'))).toBe('completed');
  // Repeated as a whole until everything holds, as the changes may reach BGG only some time after
  // the download has ended.
  await expect(async () => {
    const here = await page.evaluate(() => log.getPlays());
    const there = bgg.bgg.world.accounts[0]?.plays ?? [];
    const ids = here.map(({ bggPlayId }) => bggPlayId);
    expect(ids.toSorted()).toEqual(there.map(({ id }) => id).toSorted());
    expect(ids).not.toContain(changed.deleted);
    expect(here).toContainEqual(expect.objectContaining({ id: changed.added }));
    expect(here.find(({ bggPlayId }) => bggPlayId === changed.edited)?.notes).toBe(changed.notes);
    expect(there.find(({ id }) => id === changed.edited)?.comments).toBe(changed.notes);
  }).toPass();
});
