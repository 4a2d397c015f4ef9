import { build, checkNode, install } from './prepare.js';

checkNode();
install();
build();
await import(new URL('../dist/server/main.js', import.meta.url).href);
