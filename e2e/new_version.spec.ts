/*
 * Checks that an open page can change over to a new version of the application without losing a
 * begun play. Each run serves its own copy of the built application, begins a play, alters the
 * files on disk and lets the service worker look for an update. "Restart" then has to load the new
 * page and show the same form again.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from './test';
import { tap, toSection } from './user';

/** A server of its own, whose files can be replaced by those of a new version. */
async function serveCopy() {
  const folder = mkdtempSync(join(tmpdir(), 'version-'));
  cpSync('dist/app', join(folder, 'app'), { recursive: true });
  mkdirSync(join(folder, 'earlier/client'), { recursive: true });
  // Port 0 lets the system pick a free one, so runs side by side do not collide. The address is
  // read from the first output of the server.
  const server = spawn('node', [join(folder, 'app/server/main.js')], {
    env: { ...process.env, PORT: '0' },
  });
  const [ready] = await once(server.stdout, 'data');
  const change = (name: string, part: string | RegExp, replacement: string) => {
    const path = join(folder, 'app/client', name);
    writeFileSync(path, readFileSync(path, 'utf8').replace(part, replacement));
    // The packed copies still hold the old content, so they must not be served in place of the
    // changed file.
    for (const packed of ['.br', '.gz']) rmSync(path + packed, { force: true });
  };
  return {
    address: /http\S+/.exec(String(ready))?.[0] ?? '',
    update() {
      change('index.html', '<head>', '<head><meta name="version" content="new">');
      // Replaces the quoted word right before the entry of index.html. A changed script makes the
      // browser install the new worker, and the changed mark tells that this page is a different
      // one.
      change('service_worker.js', /"\w+"(?=,"url":"index\.html")/, '"new"');
    },
    stop() {
      server.kill();
      rmSync(folder, { recursive: true, force: true });
    },
  };
}

for (const visit of ['first', 'second']) {
  test(`at the ${visit} visit, "Restart" brings the new version and keeps a begun play`, async ({
    page,
  }) => {
    const server = await serveCopy();
    try {
      await page.goto(server.address);
      await page.evaluate(async () => void (await navigator.serviceWorker.ready));
      // Only after a reload is the page sure to have been loaded with the worker active.
      if (visit === 'second') await page.reload();
      await toSection(page, 'Plays');
      await tap(page, 'New play');
      await page.getByRole('button', { name: 'Create game' }).last().tap();
      await page.getByRole('dialog').last().getByRole('textbox').first().fill('Backgammon');
      await tap(page.getByRole('dialog').last(), 'OK');
      await expect(
        page.getByRole('main').getByRole('heading', { name: 'Backgammon' }),
      ).toBeVisible();

      server.update();
      await page.evaluate(async () => void (await (await navigator.serviceWorker.ready).update()));
      const questions: string[] = [];
      // A question on leaving the page would block the restart, so it is accepted but noted; the
      // list has to stay empty.
      page.on('dialog', dialog => {
        questions.push(dialog.type());
        void dialog.accept();
      });
      await tap(page, 'Restart');
      // Only the changed index.html has this tag.
      await expect(page.locator('meta[name=version]')).toBeAttached();
      await expect(
        page.getByRole('main').getByRole('heading', { name: 'Backgammon' }),
      ).toBeVisible();
      expect(questions).toEqual([]);
    } finally {
      server.stop();
    }
  });
}
