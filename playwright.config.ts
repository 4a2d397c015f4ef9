import { defineConfig } from '@playwright/test';

const port = 8199;
/** Here the application has a stand-in for BGG behind it. */
export const portWithBgg = 8198;

/** The built application in a real browser, as a phone shows it. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  reporter: 'line',
  // A busy computer needs a while for a whole evening at the table.
  timeout: 90_000,
  expect: { timeout: 15_000 },
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'en-GB',
    launchOptions: { executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium' },
  },
  webServer: [
    {
      command: 'node dist/server/main.js',
      env: { PORT: String(port) },
      port,
      stdout: 'ignore',
    },
    {
      command: 'node dist/server/demo.js',
      env: { PORT: String(portWithBgg), FAKE_BGG_PORT: '8197' },
      port: portWithBgg,
      stdout: 'ignore',
    },
  ],
});
