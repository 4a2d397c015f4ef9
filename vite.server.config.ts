/*
 * Bundles three Node entry points as SSR output into dist/next/server, with `#` imports resolving
 * to src.
 */
import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vite';

/**
 * Resolves against this config's own location, not the working directory, so `./src` becomes an
 * absolute path wherever Vite is started.
 */
const path = (relative: string) => fileURLToPath(new URL(relative, import.meta.url));

/** The build for Node. */
export default defineConfig({
  resolve: { alias: { '#': path('./src') } },
  publicDir: false,
  build: {
    ssr: true,
    outDir: 'dist/next/server',
    target: 'node20',
    rollupOptions: {
      input: {
        main: path('./server/main.ts'),
        fake_bgg: path('./fake_bgg/main.ts'),
        demo: path('./fake_bgg/demo.ts'),
      },
    },
  },
});
