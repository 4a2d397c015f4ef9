import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import type { Plugin } from 'vite';
import { VitePWA } from 'vite-plugin-pwa';
import { defineConfig } from 'vitest/config';
import { cutIconFonts } from './scripts/icon_fonts.ts';

const path = (relative: string) => fileURLToPath(new URL(relative, import.meta.url));
const images = 'assets/images';

/**
 * The page asks for the application at once, not only when its small first script says so. Without it the
 * first visit takes a third longer.
 */
const preloadApplication: Plugin = {
  name: 'preload-application',
  transformIndexHtml(_, { bundle = {} }) {
    const chunks = Object.values(bundle).filter(file => file.type === 'chunk');
    const needed = chunks.filter(({ name }) => name === 'main');
    // Scripts that these import are added in later rounds of the loop.
    for (const { imports } of needed) {
      needed.push(
        ...chunks.filter(each => imports.includes(each.fileName) && !needed.includes(each)),
      );
    }
    return needed.map(({ fileName }) => ({
      tag: 'link',
      attrs: { rel: 'modulepreload', crossorigin: true, href: `/${fileName}` },
    }));
  },
};

export default defineConfig({
  plugins: [
    react(),
    cutIconFonts,
    preloadApplication,
    VitePWA({
      strategies: 'injectManifest',
      srcDir: 'src',
      filename: 'service_worker.ts',
      registerType: 'prompt',
      injectRegister: false,
      includeManifestIcons: false,
      injectManifest: {
        // Everything but what SQLite brings for other kinds of storage, and the icons of the device's
        // home screen. It is fetched once the first screen stands and nobody touches it.
        globPatterns: ['**/*.{js,css,html,json,svg,woff2,wasm}'],
        globIgnores: ['**/{sqlite3-worker1,sqlite3-opfs}*'],
        maximumFileSizeToCacheInBytes: 5_000_000,
        // The plugin builds it apart. With its usual format and output, it troubles the server's owner with
        // a warning.
        rollupFormat: 'iife',
        buildPlugins: { vite: [{ name: 'errors-only', config: () => ({ logLevel: 'error' }) }] },
      },
      manifest: {
        id: '/',
        name: 'Ludorin',
        short_name: 'Ludorin',
        description: 'The play log, collection and statistics of people who play board games',
        display: 'standalone',
        orientation: 'portrait',
        start_url: '/',
        background_color: '#16202a',
        theme_color: '#000000',
        categories: ['games', 'entertainment'],
        icons: [
          { src: `${images}/icon_192.png`, sizes: '192x192', type: 'image/png' },
          { src: `${images}/icon_512.png`, sizes: '512x512', type: 'image/png' },
          {
            src: `${images}/icon_maskable_512.png`,
            sizes: '512x512',
            type: 'image/png',
            purpose: 'maskable',
          },
        ],
        share_target: {
          action: '/share-target',
          method: 'POST',
          enctype: 'multipart/form-data',
          params: { files: [{ name: 'photos', accept: ['image/*'] }] },
        },
      },
    }),
  ],
  resolve: { alias: { '#': path('./src') } },
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  worker: { format: 'es' },
  build: {
    outDir: 'dist/next/client',
    assetsDir: 'built',
    target: 'es2023',
    // The content security policy refuses fonts and pictures that stand in a style sheet.
    assetsInlineLimit: 0,
    // One sheet for all: of several, the order in which they are loaded would decide which rule counts.
    cssCodeSplit: false,
    // `preloadApplication` names what the page begins with; later on, the service worker has every file.
    modulePreload: false,
    // They turn the crash reports of users into lines of code. `scripts/bundle.js` takes them out of what
    // is delivered.
    sourcemap: 'hidden',
    rolldownOptions: {
      output: {
        // Chromium compiles all functions of such a file at once, beside the page, and a later start is a
        // tenth quicker. It has to be added after the minifier, which removes comments.
        postBanner: ({ name }) => (name === 'main' ? '//# allFunctionsCalledOnLoad' : ''),
        codeSplitting: {
          // One file for the first screen, and one for all other pages: they share so much code that
          // separate ones would be hundreds, which take far longer to load. Only the
          // library for long texts waits until there is one. Without the first two groups, the first
          // screen waits for twice the code, and takes 15 % longer.
          groups: [
            { name: 'index', test: /src\/index\.ts$/, priority: 2 },
            { name: 'main', test: /src\/main\.tsx$/, priority: 1 },
            { name: 'pages', test: /src\/ui\/(?!.*markdown_text)/ },
          ],
        },
      },
    },
    // `npm test` watches over what is loaded first.
    chunkSizeWarningLimit: 1000,
  },
  server: { proxy: { '/api': 'http://localhost:8080' } },
  test: {
    include: ['{src,server,fake_bgg,scripts}/**/*.test.{ts,tsx}'],
    environment: 'node',
    setupFiles: 'scripts/test_clock.js',
    silent: 'passed-only',
    // Some tests import a whole collection, and may do so beside others on a busy computer.
    testTimeout: 120_000,
    hookTimeout: 120_000,
  },
});
