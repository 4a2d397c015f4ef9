import { execFileSync, spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { stop } from './prepare.js';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const elsewhere = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

/** The browser that the tests drive: the one that CHROMIUM names, or one that is installed. */
export function findBrowser() {
  const { CHROMIUM: chosen, CI, PATH = '' } = process.env;
  if (chosen && !existsSync(chosen)) stop(`CHROMIUM names ${chosen}, which does not exist`);
  const find = () =>
    [
      ...PATH.split(delimiter).flatMap(folder => names.map(name => join(folder, name))),
      ...elsewhere,
    ].find(path => existsSync(path));
  const found = chosen || find();
  if (found) return found;
  // A build machine starts empty and belongs to the build, so the browser may be installed on it.
  if (CI && process.getuid?.() === 0 && spawnSync('apt-get', ['--version']).status === 0) {
    console.log('Installing Chromium ...');
    execFileSync('apt-get', ['update', '-qq'], { stdio: 'inherit' });
    execFileSync('apt-get', ['install', '-y', '-qq', 'chromium'], { stdio: 'ignore' });
    const installed = find();
    if (installed) return installed;
  }
  return stop(
    'No browser found for the browser tests: install Chromium or Chrome (Debian: apt install chromium), or name one in CHROMIUM',
  );
}
