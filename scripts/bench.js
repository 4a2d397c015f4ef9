// Runs every measurement of this folder (`bench_*.ts`), one after the other: `npm run bench`.
import { readdirSync } from 'node:fs';
import { build } from 'vite';
import { checkNode, run } from './prepare.js';

checkNode();
const names = readdirSync('scripts').flatMap(file => /^(bench_\w+)\.ts$/.exec(file)?.[1] ?? []);
await build({
  configFile: 'vite.server.config.ts',
  logLevel: 'warn',
  build: {
    outDir: 'dist/bench',
    rollupOptions: { input: Object.fromEntries(names.map(name => [name, `scripts/${name}.ts`])) },
  },
});
for (const name of names) run('node', [`dist/bench/${name}.js`], { NODE_ENV: 'production' });
