import { defineConfig } from '@playwright/test';
import { findBrowser } from './scripts/find_browser.js';
import './scripts/test_clock.js';

/**
 * Each server takes a free port and names it once it is ready, so that several checkouts can test
 * at the same time. The test runner keeps the port in the environment variable of that name.
 */
const serve = (name: string, ready: RegExp) => ({
  command: `node scripts/serve_for_tests.js ${name}`,
  env: { PORT: '0', HOST: '127.0.0.1', FAKE_BGG_PORT: '0' },
  wait: { stdout: ready },
  // It may have to build first.
  timeout: 180_000,
});

/** Here the application has a stand-in for BGG behind it. */
export const addressWithBgg = `http://127.0.0.1:${process.env.PORT_WITH_BGG}`;

/** The built application in a real browser, as a phone shows it. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  reporter: 'line',
  // One that passes only then is listed as flaky at the end.
  retries: process.env.CI ? 1 : 0,
  // A busy computer needs a while for a whole evening at the table.
  timeout: 180_000,
  expect: { timeout: 15_000 },
  use: {
    baseURL: `http://127.0.0.1:${process.env.PORT_WITHOUT_BGG}`,
    viewport: { width: 390, height: 844 },
    // Tests of the motion itself ask for it.
    contextOptions: { reducedMotion: 'reduce' },
    hasTouch: true,
    isMobile: true,
    locale: 'en-GB',
    // No user taps faster, except for the second half of a double tap, and the application takes it for one.
    launchOptions: { executablePath: findBrowser(), slowMo: 320 },
  },
  webServer: [
    serve('main', /ready: .*:(?<port_without_bgg>\d+)/),
    serve('demo', /ready: .*:(?<port_with_bgg>\d+)/),
  ],
});
