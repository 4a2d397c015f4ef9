// Prepares `npm start` and `npm test`. It runs without node_modules.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
process.chdir(root);

const INSTALLED_FROM = 'node_modules/.installed';
/** This file in the folder of a build names the state of the sources. It is replaced with the server. */
export const BUILT_FROM = 'server/.built';

/**
 * Ends the process with one clear line.
 * @param {string} message
 * @returns {never}
 */
export function stop(message) {
  console.error(message);
  process.exit(1);
}

/**
 * Runs a command and ends the process when it fails.
 * @param {string} command
 * @param {string[]} args
 * @param {NodeJS.ProcessEnv} [env]
 */
export function run(command, args, env = {}) {
  const { status, error } = spawnSync(command, args, {
    stdio: 'inherit',
    env: { ...process.env, ...env },
    shell: process.platform === 'win32',
  });
  if (error) stop(`${command} could not be run: ${error.message}`);
  if (status !== 0) stop(`Failed: ${command} ${args.join(' ')}`);
}

export function checkNode() {
  const [major = 0, minor = 0] = process.versions.node.split('.').map(Number);
  if (major < 20 || (major === 20 && minor < 19)) {
    stop(`Node ${process.versions.node} is too old: install Node 20.19 or newer from nodejs.org`);
  }
}

/** Installs the packages when they are missing or the lock file has changed. */
export function install() {
  const lock = digest([readFileSync('package-lock.json', 'utf8')]);
  if (holds(INSTALLED_FROM, lock)) return;
  // The mark must not be there while the folder is only half filled.
  rmSync(INSTALLED_FROM, { force: true });
  console.log('Installing the packages ...');
  run('npm', ['ci', '--include=dev', '--no-fund', '--no-audit', '--loglevel=error']);
  writeFileSync(INSTALLED_FROM, lock);
}

/** Builds the application and its server when a source file or a setting of the build has changed. */
export function build() {
  if (holds(join('dist', BUILT_FROM), stateOfSources())) return;
  console.log('Building the application ...');
  run(process.execPath, ['scripts/bundle.js']);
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
