// Every check of the project: formatting and rules, types, unit tests, build, browser tests.
import { readdirSync, readFileSync } from 'node:fs';
import { brotliCompressSync } from 'node:zlib';
import { build, checkNode, install, run, stop } from './prepare.js';

/** Limit for the compressed scripts of the first screen, in kB. */
const MOST = 220;

checkNode();
await install();
const { provideBrowser } = await import('./find_browser.js');
provideBrowser();
await run('npx', ['biome', 'ci', '--reporter=summary', '.']);
await run('npx', ['tsc', '--noEmit']);
await run('npx', ['vitest', 'run']);
await build();
checkFirstScripts();
await run('npx', ['playwright', 'test']);

/** The page names the scripts that it begins with; SQLite has one of its own. */
function checkFirstScripts() {
  const page = readFileSync('dist/app/client/index.html', 'utf8');
  const first = readdirSync('dist/app/client/built').filter(
    name =>
      name.endsWith('.js') && (page.includes(`/${name}"`) || name.includes('database.worker')),
  );
  const sizes = first.map(
    name => brotliCompressSync(readFileSync(`dist/app/client/built/${name}`)).length / 1000,
  );
  const sum = Math.round(sizes.reduce((total, size) => total + size, 0));
  const verdict = `The first screen needs ${sum} kB of compressed scripts, of at most ${MOST} kB`;
  if (sum <= MOST) return console.log(verdict);
  const files = first.map((name, i) => `${name} (${Math.round(sizes[i] ?? 0)} kB)`).join(', ');
  stop(`${verdict}, and every first visit waits for them: ${files}.
Load with \`loadLater\` or \`import()\` what the home page does not show.`);
}
