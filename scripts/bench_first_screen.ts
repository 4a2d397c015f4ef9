// How soon the first screen stands on a slow phone: at the very first visit and at later ones.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type BrowserContext, chromium, type Page } from '@playwright/test';
import { writeBackup } from '#/services/backup/backup_files';
import { createDemoLog } from '#/services/demo/demo_log';
import { openSlowLine } from './slow_line';

const RUNS = 7;
const SLOWDOWN = 4;
const LINE = { bitsPerSecond: 10_000_000, latency: 60 };
const GAMES = 2000;
const PLAYS = 20_000;

const folder = mkdtempSync(join(tmpdir(), 'first-screen-'));
const server = spawn(process.execPath, ['dist/server/main.js'], {
  env: { ...process.env, HOST: '127.0.0.1', PORT: '0' },
  stdio: ['ignore', 'pipe', 'inherit'],
});
const [greeting] = await once(server.stdout, 'data');
const line = await openSlowLine(Number(/:(\d+)\s*$/.exec(String(greeting))?.[1]), LINE);
const address = `http://localhost:${line.port}/`;

/** Each has a profile of its own, as a service worker and its files outlive no private window. */
const openBrowser = (): Promise<BrowserContext> =>
  chromium.launchPersistentContext(mkdtempSync(join(folder, 'profile-')), {
    executablePath: process.env.CHROMIUM,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'en-GB',
  });

declare const stands: number | undefined;

/** Runs in the page: notes when the first buttons of the home section have been painted. */
function watch() {
  const observer = new MutationObserver(() => {
    if (!document.querySelector('main button')) return;
    observer.disconnect();
    requestAnimationFrame(() =>
      setTimeout(() => Object.assign(globalThis, { stands: performance.now() })),
    );
  });
  observer.observe(document, { childList: true, subtree: true });
}

async function visit(browser: BrowserContext): Promise<Readonly<{ page: Page; time: number }>> {
  const page = await browser.newPage();
  await page.addInitScript(watch);
  const devtools = await browser.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await page.goto(address, { waitUntil: 'commit' });
  // To look more often would slow the page down.
  await page.waitForFunction(() => typeof stands === 'number', null, { polling: 500 });
  // What is read and saved after the first screen belongs to this visit, not to the next one.
  await page.waitForTimeout(2000);
  return { page, time: await page.evaluate(() => stands as number) };
}

async function measure(name: string, run: () => Promise<number>): Promise<void> {
  const times: number[] = [];
  for (let i = 0; i < RUNS; i++) times.push(await run());
  times.sort((a, b) => a - b);
  const seconds = (time = 0) => Math.round(time / 10) / 100;
  table[name] = { best: seconds(times[0]), median: seconds(times[RUNS >> 1]) };
}

async function restoreLog(browser: BrowserContext): Promise<void> {
  const log = createDemoLog({ games: GAMES, plays: PLAYS, pause: 1 });
  const backup = await writeBackup(log, [], 'JSON');
  const file = join(folder, backup.name);
  writeFileSync(file, await backup.text());
  const page = await browser.newPage();
  await page.goto(address);
  await page.getByRole('button', { name: 'Settings' }).tap();
  await page.getByRole('button', { name: /^Backup/ }).tap();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: /^Restore from a file/ }).tap();
  await (await chooser).setFiles(file);
  await page.getByRole('button', { name: 'OK', exact: true }).tap();
  await page.getByText('Your games and plays are ready').waitFor({ timeout: 300_000 });
  await page.close();
}

const table: Record<string, Record<string, number>> = {};
try {
  await measure('first visit', async () => {
    const browser = await openBrowser();
    const { time } = await visit(browser);
    await browser.close();
    return time;
  });

  const browser = await openBrowser();
  const visitAgain = async () => {
    const { page, time } = await visit(browser);
    await page.close();
    return time;
  };
  const { page } = await visit(browser);
  await page.evaluate(async () => void (await navigator.serviceWorker.ready));
  await page.close();
  await measure('later, with an empty log', visitAgain);
  await restoreLog(browser);
  // The first start with this log has not seen it yet.
  await visitAgain();
  await measure('later, with a full log', visitAgain);
  await browser.close();
} finally {
  server.kill();
  line.close();
  rmSync(folder, { recursive: true, force: true });
}
console.log(`Seconds until the first screen stands, on a processor slowed down ${SLOWDOWN} times`);
console.table(table);
