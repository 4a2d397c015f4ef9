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

let unread = 0;

for await (const line of createInterface({ input: process.stdin })) {
  // The service that collects the output may put a time and a name before the report, and a full disk the
  // beginning of another one.
  const at = line.lastIndexOf(BEGINNING);
  if (at < 0) continue;
  const report = parse(line.slice(at));
  if (!report) {
    unread++;
    continue;
  }
  const { time, version, build, reason, message, stack } = report;
  print('');
  print(`${time}  Ludorin ${version}, build ${build}`);
  if (!existsSync(`${maps}/${build}`)) print('The source maps of this build are gone.');
  if (reason) print(reason);
  // In some browsers the stack begins with it.
  if (!stack.startsWith(message)) print(message);
  for (const frame of stack.split('\n')) {
    for (const text of explain(frame, build)) print(text);
  }
}
if (unread > 0) console.error(`\nReports that could not be read: ${unread}`);

/**
 * Null for a report that is cut off or has another form.
 * @param {string} text
 */
function parse(text) {
  try {
    const { time, body } = JSON.parse(text);
    const { version, build, reason, message, stack } = body;
    const report = { time, version, build, reason: reason ?? '', message, stack: stack ?? '' };
    return Object.values(report).every(value => typeof value === 'string') ? report : null;
  } catch {
    return null;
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
