// Runs every measurement of this folder (`bench_*.ts`), one after the other: `npm run bench`, or only
// some of them: `npm run bench log reloads`.
import { readdirSync } from 'node:fs';
import { build } from 'vite';
import { findBrowser, provideBrowser } from './find_browser.js';
import { build as buildApplication, checkNode, run } from './prepare.js';

checkNode();
const all = readdirSync('scripts').flatMap(file => /^bench_(\w+)\.ts$/.exec(file)?.[1] ?? []);
const names = process.argv.length > 2 ? process.argv.slice(2) : all;
await build({
  configFile: 'vite.server.config.ts',
  logLevel: 'warn',
  build: {
    outDir: 'dist/bench',
    rollupOptions: {
      input: Object.fromEntries(names.map(name => [name, `scripts/bench_${name}.ts`])),
    },
  },
});
const env = { NODE_ENV: 'production', CHROMIUM: '' };
if (names.includes('first_screen') || names.includes('taps')) {
  await buildApplication();
  provideBrowser();
  env.CHROMIUM = findBrowser();
}
for (const name of names) await run('node', [`dist/bench/${name}.js`], { env });
