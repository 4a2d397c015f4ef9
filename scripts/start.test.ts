/*
 * Runs the real start.js and prepare.js in temporary folders, with tiny scripts as build and
 * server, and judges them by exit code and printed output. One helper writes such a folder,
 * another starts it and collects what it prints. The last two tests use a build that goes through
 * the real lock and the real check of the sources.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, mkdirSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { eventually } from '#/async/test_eventually';

/** A checkout that starts as the real one does, with other files. */
function checkout(files: Record<string, string>): string {
  const folder = mkdtempSync(join(tmpdir(), 'start-'));
  for (const [name, text] of Object.entries({ 'package.json': '{ "type": "module" }', ...files })) {
    // The parent folder of the file: dist/app/server for dist/app/server/main.js.
    mkdirSync(join(folder, name, '..'), { recursive: true });
    writeFileSync(join(folder, name), text);
  }
  // These paths are relative, so the tests have to run from the root of the project.
  for (const name of ['scripts/start.js', 'scripts/prepare.js']) cpSync(name, join(folder, name));
  return folder;
}

function start(folder: string) {
  const child = spawn('node', [join(folder, 'scripts/start.js')]);
  const printed: string[] = [];
  for (const output of [child.stdout, child.stderr]) {
    output.on('data', part => printed.push(String(part)));
  }
  return {
    child,
    output: () => printed.join(''),
    // This also waits for the processes that were started by this one.
    ended: once(child, 'close').then(([status]) => status),
  };
}

const served = 'console.log("Served");';
const failing = { 'scripts/build.js': 'console.error("No room"); process.exit(1);' };

test.each(['app', 'earlier'])(
  'after a failed update, the build in dist/%s is served',
  async name => {
    const update = start(checkout({ ...failing, [`dist/${name}/server/main.js`]: served }));
    expect(await update.ended).toBe(0);
    // The lines between the two are free, as start.js prints its own notice there.
    expect(update.output()).toMatch(/^No room\n(.*\n)*Served\n/);
  },
);

/**
 * The first two arguments of run, as source text to paste into a build script. The limit of 0.01
 * minutes is 600 milliseconds, which this command outlasts.
 */
const endless = '"node", ["-e", "setInterval(() => {}, 1000)"]';
test.each([
  [
    'takes too long',
    `await run(${endless}, { minutes: 0.01 });`,
    'Given up after 0.01 minutes: node',
  ],
  ['the system ends', 'await run("sh", ["-c", "kill -9 $$"]);', 'lack of memory: sh'],
])('an update that %s says so, and the version before is served', async (_, command, message) => {
  const build = `import { run } from './prepare.js'; ${command}`;
  const update = start(checkout({ 'scripts/build.js': build, 'dist/app/server/main.js': served }));
  expect(await update.ended).toBe(0);
  expect(update.output()).toContain(message);
  expect(update.output()).toContain('Served');
});

// Neither dist/app nor dist/earlier holds a server here, so start.js stops with status 1.
test('without any build, a failed update ends the start', async () => {
  expect(await start(checkout(failing)).ended).toBe(1);
});

/** A checkout whose build takes some time, and is noted in the file "builds". */
const building = (milliseconds: number) => ({
  ...Object.fromEntries(
    ['src/a', 'server/a', 'public/a', 'fake_bgg/a', 'index.html', 'package-lock.json']
      .concat('vite.config.ts', 'vite.server.config.ts')
      .map(name => [name, '']),
  ),
  'scripts/build.js': 'import { build } from "./prepare.js"; await build();',
  'scripts/bundle.js': `
    import { appendFileSync, mkdirSync, writeFileSync } from 'node:fs';
    import { onStop, stateOfSources } from './prepare.js';
    onStop(() => process.exit(1));
    appendFileSync('builds', 'one ');
    setTimeout(() => {
      mkdirSync('dist/app/server', { recursive: true });
      writeFileSync('dist/app/server/main.js', '${served}');
      writeFileSync('dist/app/.built', stateOfSources());
      process.exit();
    }, ${milliseconds});`,
});

// SIGTERM is passed on from script to script. SIGKILL cannot be caught, so there the build script
// learns of it when its channel to start.js closes, and ends the bundling itself.
test.each(['SIGTERM', 'SIGKILL'] as const)('%s also ends the build under way', async signal => {
  const { child, output, ended } = start(checkout(building(600_000)));
  // Once this is printed, the lock is taken and the bundling is about to start.
  await eventually(() => expect(output()).toContain('Building'));
  child.kill(signal);
  await ended;
  expect(output()).not.toContain('Served');
});

// Nobody renews the lock that lies there, so it is removed after ten unchanged looks, one second
// apart. One start then builds for three seconds and renews its own lock meanwhile; the other
// waits, finds the build up to date and skips the work.
test('two starts build once, also when a killed one has left its lock', async () => {
  const folder = checkout({ ...building(3000), 'dist/lock': '' });
  const both = [start(folder), start(folder)];
  for (const { ended, output } of both) {
    expect(await ended).toBe(0);
    expect(output()).toContain('Served');
  }
  // Each run of bundle.js adds one word. The file lies outside the folders that stateOfSources
  // reads, so writing it does not make the build look outdated.
  expect(readFileSync(join(folder, 'builds'), 'utf8')).toBe('one ');
});
