// Brings the application up to date and starts its server, or the one that is named: `node scripts/start.js demo`.
import { existsSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { checkNode, execute, stop } from './prepare.js';

checkNode();
if (process.env.npm_lifecycle_event) stopWithParent();

const build = fileURLToPath(new URL('build.js', import.meta.url));
const { status, isStopped } = await execute(process.execPath, [build]);
if (isStopped) process.exit();

const servers = ['app', 'earlier'].map(
  folder => new URL(`../dist/${folder}/server/${process.argv[2] ?? 'main'}.js`, import.meta.url),
);
const server = servers.find(existsSync) ?? stop('There is nothing to start.');
if (status !== 0) {
  console.error('The update failed, as said above. The version before it starts instead.');
}
await import(server.href);

/** npm passes a signal to stop on to its shell, but some shells only end and leave this process behind. */
function stopWithParent() {
  const parent = process.ppid;
  const watching = setInterval(() => {
    if (process.ppid === parent) return;
    clearInterval(watching);
    process.kill(process.pid, 'SIGTERM');
  }, 200);
  watching.unref();
}
