/*
 * Provides what a test needs to kill a browser and open it again: a server for a page with a
 * single module, and a browser whose profile lies in a folder of its own. Opening, killing and
 * opening again uses the same folder, so the second browser finds whatever the first had stored.
 * In the end remove ends the browser and deletes the folder.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createServer, type ProxyOptions } from 'vite';
import { type BrowserContext, chromium, type Page, prepare } from './test';

/** Serves an empty page that loads one module of the sources, without the application around it. */
export async function serveModule(module: string, proxy: Record<string, ProxyOptions> = {}) {
  // Port 0 lets the system choose a free one. The cache has its own folder for each module:
  // '/e2e/import_page.ts' becomes '-e2e-import_page-ts'.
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
  // The address is known only once the server listens. It ends with a slash, so "module" can
  // follow directly.
  return { address: `${server.resolvedUrls?.local[0]}module`, close: () => server.close() };
}

/** A browser with a profile that outlives it. */
export class KilledBrowser {
  readonly #profile = mkdtempSync(join(tmpdir(), 'profile-'));
  #context: BrowserContext | null = null;

  async open(address: string): Promise<Page> {
    this.#context = await prepare(await chromium.launchPersistentContext(this.#profile));
    const page = await this.#context.newPage();
    await page.goto(address);
    return page;
  }

  /** All its processes at once, as a phone does that runs short of memory. */
  async kill(): Promise<void> {
    const devTools = await this.#context?.browser()?.newBrowserCDPSession();
    // Nothing is open, or it has been killed already. This lets remove be called at any time.
    if (!this.#context || !devTools) return;
    const { processInfo } = await devTools.send('SystemInfo.getProcessInfo');
    // Listens before the signal is sent, so that the end can't be missed.
    const ended = this.#context.waitForEvent('close');
    // A negative number addresses the whole process group, so the children of the browser end with
    // it. SIGKILL leaves them no time to save anything.
    for (const { type, id } of processInfo) if (type === 'browser') process.kill(-id, 'SIGKILL');
    await ended;
    this.#context = null;
  }

  async remove(): Promise<void> {
    // Has to come first, as a running browser would still write into the folder.
    await this.kill();
    rmSync(this.#profile, { recursive: true, force: true });
  }
}
