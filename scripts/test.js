// Every check of the project: formatting and rules, types, unit tests, build, browser tests.
import { findBrowser } from './find_browser.js';
import { build, checkNode, install, run } from './prepare.js';

checkNode();
const browser = findBrowser();
install();
run('npx', ['biome', 'ci', '--reporter=summary', '.']);
run('npx', ['tsc', '--noEmit']);
run('npx', ['vitest', 'run']);
build();
run('npx', ['playwright', 'test'], { CHROMIUM: browser });
