// Builds the application into dist/client and its server into dist/server.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { brotliCompressSync, constants, gzipSync } from 'node:zlib';
import { build } from 'vite';

await build({ logLevel: 'warn' });
await build({ configFile: 'vite.server.config.ts', logLevel: 'warn' });

// Compressed once here, so that the server only hands out files.
for (const name of readdirSync('dist/client', { recursive: true, encoding: 'utf8' })) {
  if (!/\.(js|css|html|json|svg|wasm|webmanifest)$/.test(name)) continue;
  const path = join('dist/client', name);
  const content = readFileSync(path);
  if (content.length < 1024) continue;
  const quality = content.length > 500_000 ? 9 : 11;
  writeFileSync(
    `${path}.br`,
    brotliCompressSync(content, { params: { [constants.BROTLI_PARAM_QUALITY]: quality } }),
  );
  writeFileSync(`${path}.gz`, gzipSync(content, { level: 9 }));
}
