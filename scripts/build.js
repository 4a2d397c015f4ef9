// Installs and builds whatever is missing or has changed.
import { build, checkNode, install } from './prepare.js';

checkNode();
await install();
await build();
