import type { FilesPage } from './files_page';
import { KilledBrowser, serveModule } from './killed_browser';
import { expect, test } from './test';

declare const files: FilesPage;

let server: Awaited<ReturnType<typeof serveModule>>;
let browser: KilledBrowser;

test.beforeAll(async () => {
  server = await serveModule('/e2e/files_page.ts');
  browser = new KilledBrowser();
});
test.afterAll(async () => {
  await browser.remove();
  await server.close();
});

test('a file that was being written when the browser was killed is not there', async () => {
  const open = async () => {
    const page = await browser.open(server.address);
    await page.waitForFunction(() => 'files' in globalThis);
    return page;
  };
  let page = await open();
  await page.evaluate(() => files.write('old.zip', 1));
  for (const name of ['new.zip', 'old.zip']) {
    page.evaluate(name => files.write(name, 900), name).catch(() => {});
    await expect.poll(() => page.evaluate(() => files.look())).not.toEqual(['old.zip']);
    await browser.kill();
    page = await open();
    expect(await page.evaluate(() => files.list())).toEqual(['old.zip 1000000']);
    await page.evaluate(() => files.deleteDrafts());
    expect(await page.evaluate(() => files.look())).toEqual(['old.zip']);
  }
});
