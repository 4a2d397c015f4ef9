/*
 * Tests the store of files in a real browser that can be killed in the middle of a write. A small
 * server delivers a module that puts `files` into the page, and the tests call it from there. The
 * server is shared, while each test gets a browser of its own.
 */
import type { FilesPage } from './files_page';
import { KilledBrowser, serveModule } from './killed_browser';
import { expect, test } from './test';

/**
 * Exists only in the page. Functions given to `evaluate` run there, so they can use it, but
 * variables of the test must be passed as arguments.
 */
declare const files: FilesPage;

let server: Awaited<ReturnType<typeof serveModule>>;
let browser: KilledBrowser;

test.beforeAll(async () => {
  server = await serveModule('/e2e/files_page.ts');
});
test.afterAll(() => server.close());

test.beforeEach(() => {
  browser = new KilledBrowser();
});
test.afterEach(() => browser.remove());

async function open() {
  const page = await browser.open(server.address);
  // The module may still be loading when the page opens.
  await page.waitForFunction(() => 'files' in globalThis);
  return page;
}

test('pictures of all kinds are shown, but no drawing that came with a backup', async () => {
  const page = await open();
  const png = (await page.screenshot()).toString('base64');
  const isShown = (name: string, picture: string) =>
    page.evaluate(([name, picture]) => files.isShown(name, picture), [name, picture] as const);
  expect(await isShown('a.png', `data:image/png;base64,${png}`)).toBe(true);
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>';
  expect(await isShown('a.svg', `data:image/svg+xml,${encodeURIComponent(drawing)}`)).toBe(false);
});

test('a file that was being written when the browser was killed is not there', async () => {
  // Replaced after each kill, as the old page is gone with its browser.
  let page = await open();
  await page.evaluate(() => files.write('old.zip'));
  for (const name of ['new.zip', 'old.zip']) {
    // Not awaited, because this write never ends. The kill makes the call fail, and the empty
    // `catch` keeps that from failing the test.
    page.evaluate(name => files.beginToWrite(name), name).catch(() => {});
    // Kill only once something besides the old file is in the folder, or the write might not have
    // begun.
    await expect.poll(() => page.evaluate(() => files.look())).not.toEqual(['old.zip']);
    await browser.kill();
    page = await open();
    // In the second round the old file itself is being replaced by one of 9,000,000 bytes; its old
    // size shows that it is untouched.
    expect(await page.evaluate(() => files.list())).toEqual(['old.zip 1000000']);
    await page.evaluate(() => files.deleteDrafts());
    expect(await page.evaluate(() => files.look())).toEqual(['old.zip']);
  }
});
