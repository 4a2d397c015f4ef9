// How soon the first screen stands on a slow phone: at the very first visit and at later ones.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from '@playwright/test';
import { createDemoLog } from '#/services/demo/demo_log';
import { restore } from '../e2e/user';
import { openSlowLine } from './slow_line';
import { openUnwatchedBrowser, type UnwatchedBrowser } from './unwatched_browser';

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

const program = process.env.CHROMIUM ?? chromium.executablePath();

/** A service worker and its files outlive no private window, so each has a folder to itself. */
const newProfile = () => mkdtempSync(join(folder, 'profile-'));

/** Runs in the page: notes when the first buttons of the home section have been painted. */
function watch() {
  const observer = new MutationObserver(() => {
    if (!document.querySelector('main button')) return;
    observer.disconnect();
    requestAnimationFrame(() => {
      // It comes right after the picture, while a timer would wait for what the page does next.
      const painted = new MessageChannel();
      painted.port1.onmessage = () => Object.assign(globalThis, { stands: performance.now() });
      painted.port2.postMessage(null);
    });
  });
  observer.observe(document, { childList: true, subtree: true });
}

const visit = (browser: UnwatchedBrowser): Promise<number> =>
  browser.visit(address, { slowdown: SLOWDOWN, script: `(${watch})()`, value: 'window.stands' });

async function measure(name: string, run: () => Promise<number>): Promise<void> {
  const times: number[] = [];
  for (let i = 0; i < RUNS; i++) times.push(await run());
  times.sort((a, b) => a - b);
  const seconds = (time = 0) => Math.round(time / 10) / 100;
  table[name] = { best: seconds(times[0]), median: seconds(times[RUNS >> 1]) };
}

async function fillLog(profile: string): Promise<void> {
  const browser = await chromium.launchPersistentContext(profile, {
    executablePath: program,
    hasTouch: true,
    baseURL: address,
  });
  await restore(await browser.newPage(), createDemoLog({ games: GAMES, plays: PLAYS, pause: 1 }));
  await browser.close();
}

const table: Record<string, Record<string, number>> = {};
try {
  await measure('first visit', async () => {
    const browser = openUnwatchedBrowser(program, newProfile());
    const time = await visit(browser);
    await browser.close();
    return time;
  });

  const profile = newProfile();
  const measureLaterVisits = async (name: string) => {
    const browser = openUnwatchedBrowser(program, profile);
    // It leaves behind what a later one finds: the files, and the home page as it was last seen.
    await visit(browser);
    await measure(name, () => visit(browser));
    await browser.close();
  };
  await measureLaterVisits('later, with an empty log');
  await fillLog(profile);
  await measureLaterVisits('later, with a full log');
} finally {
  server.kill();
  line.close();
  rmSync(folder, { recursive: true, force: true });
}
console.log(`Seconds until the first screen stands, on a processor slowed down ${SLOWDOWN} times`);
console.table(table);
