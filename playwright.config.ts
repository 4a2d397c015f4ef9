import { defineConfig } from '@playwright/test';

/**
 * Each server takes a free port and names it once it is ready, so that several checkouts can test
 * at the same time. The test runner keeps the port in the environment variable of that name.
 */
const serve = (file: string, ready: RegExp) => ({
  command: `node dist/server/${file}.js`,
  env: { PORT: '0', HOST: '127.0.0.1', FAKE_BGG_PORT: '0' },
  wait: { stdout: ready },
});

/** Here the application has a stand-in for BGG behind it. */
export const addressWithBgg = `http://127.0.0.1:${process.env.PORT_WITH_BGG}`;

/** The built application in a real browser, as a phone shows it. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  reporter: 'line',
  // A busy computer needs a while for a whole evening at the table.
  timeout: 90_000,
  expect: { timeout: 15_000 },
  use: {
    baseURL: `http://127.0.0.1:${process.env.PORT_WITHOUT_BGG}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'en-GB',
    launchOptions: { executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium' },
  },
  webServer: [
    serve('main', /ready: .*:(?<port_without_bgg>\d+)/),
    serve('demo', /ready: .*:(?<port_with_bgg>\d+)/),
  ],
});
