/*
 * Loads the demo server into this same process, after checking the Node version.
 */
import { build, checkNode, install } from './prepare.js';

checkNode();
install();
build();
await import(new URL('../dist/server/demo.js', import.meta.url).href);
