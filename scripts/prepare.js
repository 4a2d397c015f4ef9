// Prepares `npm start` and `npm test`. It runs without node_modules.
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  utimes,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
process.chdir(root);

const INSTALLED_FROM = 'node_modules/.installed';
/** This file in the folder of a build names the state of the sources. */
export const BUILT_FROM = '.built';

const LOCK = 'dist/lock';
/** How often the lock is renewed, in milliseconds, and after how many times without it the owner is gone. */
const RENEWAL = 1000;
const MISSED = 10;

/**
 * Ends the process with one clear line.
 * @param {string} message
 * @returns {never}
 */
export function stop(message) {
  console.error(message);
  process.exit(1);
}

/** @typedef {{ env?: NodeJS.ProcessEnv, minutes?: number | undefined }} Options `minutes`: how long it may take. */

/**
 * Runs a command and ends the process when it fails.
 * @param {string} command
 * @param {string[]} args
 * @param {Options} [options]
 */
export async function run(command, args, options = {}) {
  const { status, signal, isStopped, isLate } = await execute(command, args, options);
  const name = `${command} ${args.join(' ')}`;
  if (isStopped) stop(`Stopped: ${name}`);
  if (isLate) stop(`Given up after ${options.minutes} minutes: ${name}`);
  if (signal === 'SIGKILL') stop(`The system ended it, probably for lack of memory: ${name}`);
  if (status !== 0) stop(`Failed: ${name}`);
}

/**
 * Runs a command to its end. A signal to stop is passed on to it, so that nothing goes on in the background.
 * @param {string} command
 * @param {string[]} args
 * @param {Options} [options]
 */
export async function execute(command, args, { env = {}, minutes } = {}) {
  const isScript = command === process.execPath;
  let isStopped = false;
  let isLate = false;
  const end = (/** @type {NodeJS.Signals} */ signal) => {
    child.kill(signal);
    // npm would go on tidying up for a minute. Our own scripts wait for what they have started.
    if (!isScript) setTimeout(() => child.kill('SIGKILL'), 5000).unref();
  };
  // Before the child is there: a signal in between would end this process alone.
  const forget = onStop(signal => {
    isStopped = true;
    end(signal);
  });
  const child = spawn(command, args, {
    // Our own scripts have a channel that tells them when this process was killed.
    stdio: ['inherit', 'inherit', 'inherit', ...(isScript ? [/** @type {const} */ ('ipc')] : [])],
    env: { ...process.env, ...env },
    shell: process.platform === 'win32' && !isScript,
  });
  const patience =
    minutes &&
    setTimeout(() => {
      isLate = true;
      end('SIGTERM');
    }, minutes * 60_000);
  /** @type {{ status: number | null, signal: NodeJS.Signals | null }} */
  const { status, signal } = await new Promise(resolve => {
    child.on('exit', (status, signal) => resolve({ status, signal }));
    child.on('error', error => stop(`${command} could not be run: ${error.message}`));
  });
  clearTimeout(patience);
  forget();
  return { status, signal, isStopped, isLate };
}

/**
 * Calls back when this process has to stop, also because the script that started it was killed.
 * @param {(signal: NodeJS.Signals) => void} listener
 */
export function onStop(listener) {
  const disconnected = () => listener('SIGTERM');
  const signals = /** @type {const} */ (['SIGINT', 'SIGTERM']);
  for (const signal of signals) process.on(signal, listener);
  process.on('disconnect', disconnected);
  // The event may have come while this script was being loaded.
  if (process.connected === false) setImmediate(disconnected);
  return () => {
    for (const signal of signals) process.off(signal, listener);
    process.off('disconnect', disconnected);
  };
}

export function checkNode() {
  const [major = 0, minor = 0] = process.versions.node.split('.').map(Number);
  if (major < 20 || (major === 20 && minor < 19)) {
    stop(`Node ${process.versions.node} is too old: install Node 20.19 or newer from nodejs.org`);
  }
}

/** Installs the packages when they are missing or the lock file has changed. */
export async function install() {
  const lock = digest([readFileSync('package-lock.json', 'utf8')]);
  await unlessDone(
    () => holds(INSTALLED_FROM, lock),
    async () => {
      // The mark must not be there while the folder is only half filled.
      rmSync(INSTALLED_FROM, { force: true });
      console.log('Installing the packages ...');
      const args = ['ci', '--include=dev', '--no-fund', '--no-audit', '--loglevel=error'];
      // Where a network takes connections and never answers, npm would keep the version before waiting for half
      // an hour. What it has loaded by then, it has the next time.
      await run('npm', args, { minutes: existsSync('dist/app') ? 5 : undefined });
      writeFileSync(INSTALLED_FROM, lock);
    },
  );
}

/** Builds the application and its server when a source file or a setting of the build has changed. */
export async function build() {
  await unlessDone(
    () => holds(join('dist/app', BUILT_FROM), stateOfSources()),
    async () => {
      console.log('Building the application ...');
      await run(process.execPath, ['scripts/bundle.js']);
    },
  );
}

/**
 * Does what only one process may do at a time, unless it is done, or another process has just done it.
 * @param {() => boolean} isDone
 * @param {() => Promise<void>} work
 */
async function unlessDone(isDone, work) {
  if (isDone()) return;
  const unlock = await lockFolder();
  if (!isDone()) await work();
  unlock();
}

/** A process that is killed leaves its lock behind, so a lock counts only as long as it is renewed. */
async function lockFolder() {
  mkdirSync('dist', { recursive: true });
  for (let renewed = 0, missed = 0; !createLock(); await sleep(RENEWAL)) {
    if (renewed === 0) console.log('Waiting for another start that installs or builds ...');
    const last = statSync(LOCK, { throwIfNoEntry: false })?.mtimeMs ?? 0;
    missed = last === renewed ? missed + 1 : 0;
    renewed = last;
    if (missed === MISSED) rmSync(LOCK, { force: true });
  }
  const renewing = setInterval(() => utimes(LOCK, new Date(), new Date(), () => {}), RENEWAL);
  const unlock = () => {
    clearInterval(renewing);
    process.off('exit', unlock);
    rmSync(LOCK, { force: true });
  };
  process.on('exit', unlock);
  return unlock;
}

function createLock() {
  try {
    writeFileSync(LOCK, '', { flag: 'wx' });
    return true;
  } catch (error) {
    const { code, message } = /** @type {NodeJS.ErrnoException} */ (error);
    return code === 'EEXIST' ? false : stop(`Nothing can be installed or built: ${message}`);
  }
}

/** All that a build depends on, as one short text. */
export function stateOfSources() {
  const sources = ['src', 'server', 'public', 'fake_bgg', 'scripts', 'index.html'];
  const configuration = ['vite.config.ts', 'vite.server.config.ts', 'package-lock.json'];
  return digest([
    ...[...sources, ...configuration].flatMap(files),
    ...Object.entries(process.env).flatMap(([name, value]) =>
      name.startsWith('VITE_') ? `${name}=${value}` : [],
    ),
  ]);
}

/**
 * @param {string} file
 * @param {string} text
 */
const holds = (file, text) => existsSync(file) && readFileSync(file, 'utf8') === text;

/** @param {string[]} texts */
const digest = texts => createHash('sha256').update(texts.join('\n')).digest('hex');

/**
 * Every file below a path, with what changes when it is edited.
 * @param {string} path
 * @returns {string[]}
 */
function files(path) {
  const { size, mtimeMs } = statSync(path);
  if (!statSync(path).isDirectory()) return [`${path} ${size} ${mtimeMs}`];
  return readdirSync(path)
    .sort()
    .flatMap(name => files(join(path, name)));
}
