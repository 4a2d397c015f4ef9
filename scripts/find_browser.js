// Only for what runs after the packages are installed.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from '@playwright/test';
import { stop } from './prepare.js';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const elsewhere = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

/**
 * The browser that the tests drive: the one that CHROMIUM names, one that is installed, or the one
 * that the test runner downloads.
 */
export function findBrowser() {
  const { CHROMIUM: chosen, PATH = '' } = process.env;
  const installed = [
    ...PATH.split(delimiter).flatMap(folder => names.map(name => join(folder, name))),
    ...elsewhere,
  ];
  return chosen || installed.find(starts) || chromium.executablePath();
}

/** Gets a browser for the tests when there is none. */
export function provideBrowser() {
  if (starts(findBrowser())) return;
  if (process.env.CHROMIUM) stop(`CHROMIUM names ${process.env.CHROMIUM}, which does not start`);

  console.log('There is no browser for the browser tests. Downloading one ...');
  const patience = { PLAYWRIGHT_DOWNLOAD_CONNECTION_TIMEOUT: '10000' };
  spawnSync('npx', ['playwright', 'install', '--no-shell', 'chromium'], {
    // Each of its five tries would tell at length why it failed.
    stdio: ['ignore', 'inherit', 'ignore'],
    env: { ...patience, ...process.env },
    shell: process.platform === 'win32',
  });
  if (starts(findBrowser())) return;

  if (process.getuid?.() === 0 && spawnSync('apt-get', ['--version']).status === 0) {
    console.log('That one cannot be used. Installing the package "chromium" ...');
    spawnSync('apt-get', ['update', '-qq'], { stdio: 'inherit' });
    spawnSync('apt-get', ['install', '-y', '-qq', 'chromium'], {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
    if (starts(findBrowser())) return;
  }
  stop(
    'No browser for the tests (`npx playwright install chromium` says why): install Chromium or Chrome, or name one in CHROMIUM',
  );
}

/**
 * On Linux a browser may be there and lack the libraries that it needs.
 * @param {string} browser
 */
function starts(browser) {
  if (!existsSync(browser)) return false;
  return process.platform !== 'linux' || spawnSync(browser, ['--version']).status === 0;
}
