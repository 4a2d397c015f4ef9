import { type ChildProcess, spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, expect, type Page } from '@playwright/test';
import { createServer, type ProxyOptions } from 'vite';
import { findBrowser } from '../scripts/find_browser.js';

/** Serves an empty page that loads one module of the sources, without the application around it. */
export async function serveModule(module: string, proxy: Record<string, ProxyOptions> = {}) {
  const server = await createServer({
    cacheDir: `node_modules/.vite/${module.replace(/\W/g, '-')}`,
    logLevel: 'error',
    server: { host: '127.0.0.1', port: 0, hmr: false, watch: null, proxy },
    optimizeDeps: { noDiscovery: true },
    plugins: [
      {
        name: 'module-page',
        configureServer({ middlewares }) {
          middlewares.use('/module', (_, response) => {
            response.setHeader('Content-Type', 'text/html');
            response.end(`<!doctype html><script type="module" src="${module}"></script>`);
          });
        },
      },
    ],
  });
  await server.listen();
  return { address: `${server.resolvedUrls?.local[0]}module`, close: () => server.close() };
}

/** A browser of our own with a profile that outlives it: the test runner's closes in good order. */
export class KilledBrowser {
  readonly #profile = mkdtempSync(join(tmpdir(), 'profile-'));
  #process: ChildProcess | null = null;

  async open(address: string): Promise<Page> {
    const portFile = join(this.#profile, 'DevToolsActivePort');
    rmSync(portFile, { force: true });
    const flags = ['--headless=new', '--no-sandbox', '--no-first-run', '--remote-debugging-port=0'];
    this.#process = spawn(
      findBrowser(),
      [...flags, `--user-data-dir=${this.#profile}`, 'about:blank'],
      { detached: true, stdio: 'ignore' },
    );
    await expect.poll(() => read(portFile), { timeout: 20_000 }).toMatch(/^\d+\n/);
    const port = read(portFile).split('\n')[0];
    const connection = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
    const page = await (connection.contexts()[0] ?? (await connection.newContext())).newPage();
    // The test's own time is limit enough.
    page.setDefaultTimeout(0);
    await page.goto(address);
    return page;
  }

  /** All its processes at once, as a phone does that runs short of memory. */
  async kill(): Promise<void> {
    if (!this.#process?.pid) return;
    const ended = new Promise(resolve => this.#process?.once('exit', resolve));
    process.kill(-this.#process.pid, 'SIGKILL');
    await ended;
    this.#process = null;
  }

  async remove(): Promise<void> {
    await this.kill();
    rmSync(this.#profile, { recursive: true, force: true });
  }
}

function read(file: string): string {
  try {
    return readFileSync(file, 'utf8');
  } catch {
    return '';
  }
}
