// The server that is named, with the application as it is now: `node scripts/serve_for_tests.js main`.
import { build } from './prepare.js';
import './test_clock.js';

await build();
await import(new URL(`../dist/app/server/${process.argv[2]}.js`, import.meta.url).href);
