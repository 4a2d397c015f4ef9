// Every check of the project: formatting and rules, types, unit tests, build, browser tests.
import { build, checkNode, install, run } from './prepare.js';

checkNode();
install();
const { provideBrowser } = await import('./find_browser.js');
provideBrowser();
run('npx', ['biome', 'ci', '--reporter=summary', '.']);
run('npx', ['tsc', '--noEmit']);
run('npx', ['vitest', 'run']);
build();
run('npx', ['playwright', 'test']);
