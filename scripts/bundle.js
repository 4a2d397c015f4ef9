// Builds the application and its server into dist/app. The folder takes the place of the one before only when
// it is complete, and that one stays as dist/earlier: at any moment, one of the two can be served.
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { basename, join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';
import { build } from 'vite';
import { BUILT_FROM, onStop, stateOfSources } from './prepare.js';

const NEXT = 'dist/next';
/** The number of builds whose source maps are kept: phones use an old build until they are online. */
const BUILDS_WITH_MAPS = 20;

/** @param {string} path */
const remove = path => rmSync(path, { recursive: true, force: true, maxRetries: 3 });

// Before anything is read: what changes during the build is built the next time.
const state = stateOfSources();
remove(NEXT);
process.on('exit', () => remove(NEXT));
const forget = onStop(() => process.exit(1));
await build({ logLevel: 'error' });
await build({
  configFile: 'vite.server.config.ts',
  logLevel: 'error',
  // With its packages inside, a server still starts after an update that could not install them.
  ssr: { noExternal: true },
});
writeFileSync(join(NEXT, BUILT_FROM), state);

// Compressed once here, as far as it goes, so that the server only hands out files.
mkdirSync(`${NEXT}/maps`);
await Promise.all(
  readdirSync(`${NEXT}/client`, { recursive: true, encoding: 'utf8' }).map(async name => {
    if (!/\.(js|css|html|json|svg|wasm|webmanifest|map)$/.test(name)) return;
    const path = join(NEXT, 'client', name);
    const content = readFileSync(path);
    if (name.endsWith('.map')) {
      writeFileSync(join(NEXT, 'maps', `${basename(name)}.gz`), await promisify(gzip)(content));
      remove(path);
    } else if (content.length >= 1024) {
      writeFileSync(`${path}.br`, await promisify(brotliCompress)(content));
      writeFileSync(`${path}.gz`, await promisify(gzip)(content, { level: 9 }));
    }
  }),
);

keepMaps();
if (existsSync('dist/app')) {
  remove('dist/earlier');
  renameSync('dist/app', 'dist/earlier');
}
renameSync(NEXT, 'dist/app');
// The server looks there for the code that open pages still want.
mkdirSync('dist/earlier/client', { recursive: true });
forget();

/** Crash reports name their build by its main file. */
function keepMaps() {
  const name = readdirSync(`${NEXT}/client/built`).find(file => /^main-.*\.js$/.test(file)) ?? '';
  mkdirSync('dist/maps', { recursive: true });
  remove(join('dist/maps', name));
  renameSync(`${NEXT}/maps`, join('dist/maps', name));
  const builds = readdirSync('dist/maps').map(build => join('dist/maps', build));
  builds.sort((a, b) => statSync(b).mtimeMs - statSync(a).mtimeMs);
  for (const old of builds.slice(BUILDS_WITH_MAPS)) remove(old);
}
