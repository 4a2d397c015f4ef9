// Prints the crash reports of a server's output with the lines of the source that they come from:
// `npm run crashes < server.log`.
import { existsSync, readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';

const maps = fileURLToPath(new URL('../dist/maps', import.meta.url));
const BEGINNING = '{"kind":"crash"';

/** @type {Map<string, SourceMap>} */
const read = new Map();

/** Reports hold what somebody sent, and a terminal would obey some of it. */
const print = (/** @type {string} */ line) => console.log(line.replace(/\p{C}/gu, ' '));

for await (const line of createInterface({ input: process.stdin })) {
  // The service that collects the output may put a time and a name before the report.
  const at = line.indexOf(BEGINNING);
  if (at < 0) continue;
  const { time, body } = JSON.parse(line.slice(at));
  print('');
  print(`${time}  Ludorin ${body.version}, build ${body.build}`);
  if (!existsSync(`${maps}/${body.build}`)) print('The source maps of this build are gone.');
  if (body.reason) print(body.reason);
  const stack = body.stack ?? '';
  // In some browsers the stack begins with it.
  if (!stack.startsWith(body.message)) print(body.message);
  for (const frame of stack.split('\n')) {
    for (const text of explain(frame, body.build)) print(text);
  }
}

/**
 * A line of a stack with the place in the source instead of the built file, and what stands there.
 * @param {string} frame
 * @param {string} build
 */
function explain(frame, build) {
  const [address, file, line, column] =
    /https?:[^\s()]+\/([\w.-]+\.js):(\d+):(\d+)/.exec(frame) ?? [];
  const map = file ? readMap(`${maps}/${build}/${file}.map.gz`) : null;
  const origin = map?.findOrigin(Number(line), Number(column));
  if (!address || !map || !origin || !('fileName' in origin)) return [frame];
  const { fileName, lineNumber, columnNumber } = origin;
  const { sources, sourcesContent } = map.payload;
  const source = sourcesContent[sources.indexOf(fileName)]?.split('\n')[lineNumber - 1] ?? '';
  const place = `${fileName.replace(/^(\.\.\/)+/, '')}:${lineNumber}:${columnNumber}`;
  return [frame.replace(address, place), `        ${source.trim()}`];
}

/** @param {string} path */
function readMap(path) {
  if (!read.has(path) && existsSync(path)) {
    read.set(path, new SourceMap(JSON.parse(gunzipSync(readFileSync(path)).toString())));
  }
  return read.get(path);
}
