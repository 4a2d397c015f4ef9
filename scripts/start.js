// Brings the application up to date and starts its server, or the one that is named: `node scripts/start.js demo`.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { checkNode } from './prepare.js';

const path = (/** @type {string} */ relative) => fileURLToPath(new URL(relative, import.meta.url));
const server = new URL(`../dist/server/${process.argv[2] ?? 'main'}.js`, import.meta.url);

checkNode();
const { status } = spawnSync(process.execPath, [path('build.js')], { stdio: 'inherit' });
if (status !== 0) {
  if (!existsSync(server)) process.exit(1);
  console.error('The update failed, as said above. The version before it starts instead.');
}
await import(server.href);
