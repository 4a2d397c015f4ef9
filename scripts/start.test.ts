import { spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';

/** A checkout in which the update fails. */
function start({ wasBuilt }: { wasBuilt: boolean }) {
  const folder = mkdtempSync(join(tmpdir(), 'start-'));
  const write = (name: string, text: string) => {
    mkdirSync(join(folder, name, '..'), { recursive: true });
    writeFileSync(join(folder, name), text);
  };
  write('package.json', '{ "type": "module" }');
  for (const name of ['scripts/start.js', 'scripts/prepare.js']) cpSync(name, join(folder, name));
  write('scripts/build.js', 'console.error("No room"); process.exit(1);');
  if (wasBuilt) write('dist/server/main.js', 'console.log("Served");');
  return spawnSync('node', [join(folder, 'scripts/start.js')], { encoding: 'utf8' });
}

test('after a failed update the build before it is served, if there is one', () => {
  const { stdout, stderr } = start({ wasBuilt: true });
  expect(stdout).toBe('Served\n');
  expect(stderr).toMatch(/^No room\n.*version before it/);
  expect(start({ wasBuilt: false })).toMatchObject({ status: 1, stderr: 'No room\n' });
});
