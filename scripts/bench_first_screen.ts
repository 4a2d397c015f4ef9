// How soon the first screen stands on a slow phone: at the very first visit and at later ones.
// `BESIDE=folder,folder` measures the builds of other checkouts as well, in turn: machines differ from minute to minute.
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

/** One build, as a phone on a slow line meets it. */
async function serve(root: string) {
  const server = spawn(process.execPath, [join(root, 'dist/app/server/main.js')], {
    env: { ...process.env, HOST: '127.0.0.1', PORT: '0' },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  const [greeting] = await once(server.stdout, 'data');
  const line = await openSlowLine(Number(/:(\d+)\s*$/.exec(String(greeting))?.[1]), LINE);
  const address = `http://localhost:${line.port}/`;
  const visit = (browser: UnwatchedBrowser): Promise<number> =>
    browser.visit(address, { slowdown: SLOWDOWN, script: `(${watch})()`, value: 'window.stands' });
  const profile = newProfile();
  return {
    root,
    async firstVisit(): Promise<number> {
      const browser = openUnwatchedBrowser(program, newProfile());
      const time = await visit(browser);
      await browser.close();
      return time;
    },
    async laterVisit(): Promise<number> {
      const browser = openUnwatchedBrowser(program, profile);
      // The first visit stores the files and the home page, which the later ones find.
      await visit(browser);
      const time = await visit(browser);
      await browser.close();
      return time;
    },
    async fillLog(): Promise<void> {
      const browser = await chromium.launchPersistentContext(profile, {
        executablePath: program,
        hasTouch: true,
        baseURL: address,
      });
      const log = createDemoLog({ games: GAMES, plays: PLAYS, pause: 1 });
      await restore(await browser.newPage(), log);
      await browser.close();
    },
    close() {
      server.kill();
      line.close();
    },
  };
}

type Served = Awaited<ReturnType<typeof serve>>;

const builds: Served[] = [];
const table: Record<string, Record<string, number>> = {};

async function measure(name: string, visit: (build: Served) => Promise<number>): Promise<void> {
  const times = builds.map((): number[] => []);
  for (let i = 0; i < RUNS; i++) {
    for (const [index, build] of builds.entries()) times[index]?.push(await visit(build));
  }
  const seconds = (time = 0) => Math.round(time / 10) / 100;
  for (const [index, { root }] of builds.entries()) {
    const [best, ...others] = times[index]?.sort((a, b) => a - b) ?? [];
    const row = builds.length > 1 ? `${name} (${root})` : name;
    table[row] = { best: seconds(best), median: seconds(others[(RUNS >> 1) - 1]) };
  }
}

try {
  for (const root of ['.', ...(process.env.BESIDE?.split(',') ?? [])])
    builds.push(await serve(root));
  await measure('first visit', build => build.firstVisit());
  await measure('later, with an empty log', build => build.laterVisit());
  for (const build of builds) await build.fillLog();
  await measure('later, with a full log', build => build.laterVisit());
} finally {
  for (const build of builds) build.close();
  rmSync(folder, { recursive: true, force: true });
}
console.log(`Seconds until the first screen stands, on a processor slowed down ${SLOWDOWN} times`);
console.table(table);
