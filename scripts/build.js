// Builds the application into dist/client and its server into dist/server.
import {
  cpSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';
import { build } from 'vite';
import { stop } from './prepare.js';

/** What the first screen may need of compressed scripts, in kB. */
const MOST = 190;

// Pages that are open now will still want the rest of their code.
rmSync('dist/earlier', { recursive: true, force: true });
mkdirSync('dist/earlier', { recursive: true });
if (existsSync('dist/client/built')) {
  cpSync('dist/client/built', 'dist/earlier/built', { recursive: true });
}
await build({ logLevel: 'warn' });
await build({ configFile: 'vite.server.config.ts', logLevel: 'warn' });

const files = readdirSync('dist/client', { recursive: true, encoding: 'utf8' });

// Compressed once here, as far as it goes, so that the server only hands out files.
/** @type {Map<string, number>} */
const sizes = new Map();
await Promise.all(
  files.map(async name => {
    if (!/\.(js|css|html|json|svg|wasm|webmanifest)$/.test(name)) return;
    const path = join('dist/client', name);
    const content = readFileSync(path);
    const brotli = await promisify(brotliCompress)(content);
    sizes.set(name, brotli.length);
    if (content.length < 1024) return;
    writeFileSync(`${path}.br`, brotli);
    writeFileSync(`${path}.gz`, await promisify(gzip)(content, { level: 9 }));
  }),
);

// The page names the scripts that it begins with; SQLite has one of its own.
const page = readFileSync('dist/client/index.html', 'utf8');
const first = [...sizes.keys()].filter(
  name => name.endsWith('.js') && (page.includes(`/${name}"`) || name.includes('database.worker')),
);
const sum = Math.round(first.reduce((total, name) => total + (sizes.get(name) ?? 0), 0) / 1000);
const verdict = `The first screen needs ${sum} kB of compressed scripts, of at most ${MOST} kB`;
if (sum > MOST) stop(`${verdict}: ${first.join(', ')}`);
console.log(verdict);
