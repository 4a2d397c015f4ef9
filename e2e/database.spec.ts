import { type ChildProcess, spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, expect, type Page, test } from '@playwright/test';
import { createServer, type ViteDevServer } from 'vite';
import type { DatabasePage } from './database_page';

declare const database: DatabasePage;

let server: ViteDevServer;
let address: string;
let profile: string;
let browser: ChildProcess | null = null;

/** The database without the application around it. */
function servePage({ middlewares }: ViteDevServer): void {
  middlewares.use('/database', (_, response) => {
    response.setHeader('Content-Type', 'text/html');
    response.end('<!doctype html><script type="module" src="/e2e/database_page.ts"></script>');
  });
}

test.beforeAll(async () => {
  server = await createServer({
    cacheDir: 'node_modules/.vite/database-page',
    logLevel: 'error',
    server: { port: 0, hmr: false, watch: null },
    optimizeDeps: { noDiscovery: true },
    plugins: [{ name: 'database-page', configureServer: servePage }],
  });
  await server.listen();
  address = `${server.resolvedUrls?.local[0]}database`;
});
test.afterAll(() => server.close());

test.beforeEach(() => {
  profile = mkdtempSync(join(tmpdir(), 'profile-'));
});
test.afterEach(async () => {
  await killBrowser();
  rmSync(profile, { recursive: true, force: true });
});

/** A browser of our own, since the test runner's would close in good order. */
async function openPage(): Promise<Page> {
  const portFile = join(profile, 'DevToolsActivePort');
  rmSync(portFile, { force: true });
  const flags = ['--headless=new', '--no-sandbox', '--no-first-run', '--remote-debugging-port=0'];
  browser = spawn(
    process.env.CHROMIUM ?? 'chromium',
    [...flags, `--user-data-dir=${profile}`, 'about:blank'],
    { detached: true, stdio: 'ignore' },
  );
  await expect.poll(() => read(portFile), { timeout: 20_000 }).toMatch(/^\d+\n/);
  const port = read(portFile).split('\n')[0];
  const connection = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
  const page = await (connection.contexts()[0] ?? (await connection.newContext())).newPage();
  await page.goto(address);
  await page.waitForFunction(() => 'database' in globalThis);
  return page;
}

function read(file: string): string {
  try {
    return readFileSync(file, 'utf8');
  } catch {
    return '';
  }
}

/** All its processes at once, as a phone does that runs short of memory. */
async function killBrowser(): Promise<void> {
  if (!browser?.pid) return;
  const ended = new Promise(resolve => browser?.once('exit', resolve));
  process.kill(-browser.pid, 'SIGKILL');
  await ended;
  browser = null;
}

test('killing the browser while it saves loses no saved play and leaves no half one', async () => {
  test.setTimeout(120_000);
  const saved: number[] = [];
  for (let round = 1; round <= 3; round++) {
    const page = await openPage();
    const found = await page.evaluate(() => database.inspect());
    expect(found).toMatchObject({ halfPlays: 0, strayPlayers: 0, integrity: 'ok' });
    expect(found.plays).toEqual(expect.arrayContaining(saved));

    page.on('console', message => {
      const [, play] = /^saved (\d+)$/.exec(message.text()) ?? [];
      if (play) saved.push(Number(play));
    });
    const before = saved.length;
    page.evaluate(() => database.savePlays()).catch(() => {});
    await expect.poll(() => saved.length, { timeout: 30_000 }).toBeGreaterThan(before + 40);
    await killBrowser();
  }
});

test('a full device is named, and what was saved before stays', async () => {
  test.setTimeout(60_000);
  const page = await openPage();
  await page.evaluate(() => database.inspect());
  const devTools = await page.context().newCDPSession(page);
  const { origin } = new URL(address);
  await devTools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 2_000_000 });
  expect(await page.evaluate(() => database.savePlays())).toBe('storage_full');
  const found = await page.evaluate(() => database.inspect());
  expect(found).toMatchObject({ halfPlays: 0, strayPlayers: 0, integrity: 'ok' });
  expect(found.plays.length).toBeGreaterThan(0);
});
