/*
 * Sends requests to the complete application and checks statuses, headers and log lines. They go
 * through `app.request` without a network, with a made-up connection where the client's address
 * matters; the test of one connection opens a real socket instead. The tests share one `app`,
 * whose limits go on counting from test to test, and one array `lines`, which takes the log. A new
 * test therefore needs a client address whose limit is not used up yet.
 */
import { EventEmitter, once } from 'node:events';
import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { type AddressInfo, connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { serve } from '@hono/node-server';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { createApp } from './app';
import { ContentSettings } from './content_settings';
import { RelaySettings } from './relay_settings';

const folder = mkdtempSync(join(tmpdir(), 'client-'));
mkdirSync(join(folder, 'built'));
writeFileSync(join(folder, 'index.html'), '<h1>Hello</h1>');
writeFileSync(join(folder, 'built', 'a-1234.js'), 'let a;');
/**
 * The name of this script is missing in the first folder, so its text can only come from the
 * second root.
 */
const earlier = mkdtempSync(join(tmpdir(), 'earlier-'));
mkdirSync(join(earlier, 'built'));
writeFileSync(join(earlier, 'built', 'a-0987.js'), 'let old;');

const lines: string[] = [];
const app = createApp({
  folder,
  earlier,
  relay: RelaySettings.init(),
  content: ContentSettings.read({}),
  log: line => lines.push(line),
});

test('files with a hash in their name are kept, the page itself is asked for again', async () => {
  const page = await app.request('/');
  expect([page.status, await page.text()]).toEqual([200, '<h1>Hello</h1>']);
  expect(page.headers.get('cache-control')).toBe('no-cache');
  expect(page.headers.get('content-security-policy')).toContain("script-src 'self'");
  const script = await app.request('/built/a-1234.js');
  expect(script.headers.get('cache-control')).toContain('immutable');
});

test('a page of the version before still finds its code', async () => {
  expect(await (await app.request('/built/a-0987.js')).text()).toBe('let old;');
});

test('one connection gets one answer at a time', async () => {
  const server = serve({ fetch: app.fetch, port: 0, hostname: '127.0.0.1' });
  await once(server, 'listening');
  const client = connect((server.address() as AddressInfo).port, '127.0.0.1');
  // One write sends all requests together, so the second arrives while the first is still being
  // answered and gets 429.
  const ask = (times: number) => client.write('GET / HTTP/1.1\r\nhost: a\r\n\r\n'.repeat(times));
  let answers = '';
  client.on('data', part => {
    answers += part;
  });
  const statuses = () => Array.from(answers.matchAll(/HTTP\S+ (\d+)/g), ([, status]) => status);
  ask(2);
  await vi.waitFor(() => expect(statuses()).toEqual(['200', '429']));
  ask(1);
  await vi.waitFor(() => expect(statuses()).toEqual(['200', '429', '200']));
  client.destroy();
  server.close();
});

test('nobody can hold files by the thousand', async () => {
  const ask = async (remoteAddress: string) => {
    // `outgoing` never emits an event, so no request counts as finished: the 500 of the loop fill
    // `callsAtOnce`, and number 501 is refused.
    const connection = { incoming: { socket: { remoteAddress } }, outgoing: new EventEmitter() };
    return (await app.request('/', { method: 'HEAD' }, connection)).status;
  };
  for (let i = 0; i < 500; i++) expect(await ask('192.0.2.1')).toBe(200);
  expect(await ask('192.0.2.1')).toBe(429);
  expect(await ask('192.0.2.2')).toBe(200);
});

test.each(['/nothing', '/../package.json', '/%2e%2e/package.json', '/api/nothing'])(
  '%s is not there',
  async path => expect((await app.request(path)).status).toBe(404),
);

describe('reports', () => {
  const own = { 'x-ludorin': '1', 'sec-fetch-site': 'same-origin' };
  const crash = { version: '1.0.0', build: 'main-1.js', reason: null, message: 'Oh', stack: null };
  const report = JSON.stringify(crash);
  const event = JSON.stringify({ name: 'screen', parameters: { name: '/play' } });
  const send = async (
    body: string,
    { path = '/api/crash', headers = own as Record<string, string>, client = '192.0.2.1' } = {},
  ) => {
    const connection = { incoming: { socket: { remoteAddress: client } } };
    return (await app.request(path, { method: 'POST', headers, body }, connection)).status;
  };
  beforeEach(() => {
    // Emptied in place, because the log function of the application holds this very array.
    lines.length = 0;
  });

  test('become one line each that a terminal can show, whatever they hold', async () => {
    // Control characters, line separators and invisible format characters may not stand in the
    // line as such, yet parsing it must give the same message back. So they have to be escaped,
    // not removed.
    const message = 'broken\nline \u009b2J \u001b[2J \u007f \u2028 \u202e \u{e0041} Zoë 🎲';
    expect(await send(JSON.stringify({ ...crash, message }))).toBe(204);
    expect(lines).toHaveLength(1);
    expect(lines[0]).not.toMatch(/[\p{Cc}\p{Cf}\p{Zl}\p{Zp}]/u);
    expect(lines[0]).toContain('Zoë 🎲');
    expect(JSON.parse(lines[0] ?? '')).toMatchObject({ kind: 'crash', body: { message } });
  });

  // The long text is valid JSON, so its 413 shows that the size is judged before the content,
  // which would give 400.
  test.each([
    ['no JSON', 'no json', 400],
    ['too long a text', `"${'x'.repeat(20_000)}"`, 413],
    ['a number as the place of the crash', JSON.stringify({ ...crash, stack: 5 }), 400],
  ])('are refused if they hold %s', async (_, body, status) => {
    expect(await send(body)).toBe(status);
    expect(lines).toEqual([]);
  });

  test.each([
    ['/api/crash', report],
    ['/api/events', event],
  ])('to %s come from our own pages', async (path, body) => {
    // The first refused request has our own header but comes from another site, the second lacks
    // that header. Only the last one has both right.
    const foreign = { ...own, 'sec-fetch-site': 'cross-site' };
    expect(await send(body, { path, headers: foreign })).toBe(403);
    expect(await send(body, { path, headers: { 'content-type': 'text/plain' } })).toBe(403);
    expect(lines).toEqual([]);
    expect(await send(body, { path })).toBe(204);
  });

  test('of one client have a limit, which stops nobody else', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    // Only the first half of an address counts: `2001:db8::0` to `2001:db8::258` and
    // `2001:db8:0:0:1::` all become `2001:db8:0:0`, while `2001:db8:0:1::` is another client. The
    // event is refused after nothing but crashes, so both kinds share one limit.
    for (let i = 0; i < 259; i++) await send(report, { client: `2001:db8::${i}` });
    expect(lines.length).toBeLessThan(200);
    expect(await send(event, { client: '2001:db8:0:0:1::', path: '/api/events' })).toBe(429);
    expect(await send(report, { client: '2001:db8:0:1::' })).toBe(204);
    vi.useRealTimers();
  });

  test('cannot fill the disk, and many events leave room for a crash', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    const long = JSON.stringify({ name: 'x'.repeat(15_000), parameters: {} });
    const path = '/api/events';
    // The 20 names alone have 300,000 characters, of which the log may take less than half from
    // one client.
    for (let i = 0; i < 20; i++) await send(long, { client: '192.0.2.4', path });
    expect(lines.join('').length).toBeLessThan(150_000);
    for (let i = 0; i < 150; i++) await send(long, { client: `198.51.100.${i}`, path });
    expect(lines.join('').length).toBeLessThan(2_500_000);
    expect(lines.filter(line => line.startsWith('Too much'))).toHaveLength(1);

    // The events of this client have used up their room in the log, but a crash still gets in.
    // Events do so again once the clock is an hour further.
    await send(report, { client: '192.0.2.4' });
    expect(lines.at(-1)).toContain('"kind":"crash"');
    vi.setSystemTime(Date.now() + 3_600_000);
    await send(event, { client: '192.0.2.4', path });
    expect(lines.at(-1)).toContain('"kind":"event"');
    vi.useRealTimers();
  });
});

test('an error is logged like all else that a client causes', async () => {
  const told = vi.spyOn(console, 'error').mockReturnValue();
  lines.length = 0;
  // The stream fails at the first read, as when a client leaves while it is still sending.
  const body = new ReadableStream({ pull: stream => stream.error(new Error('aborted')) });
  const init = { method: 'POST', body, duplex: 'half', headers: { 'x-ludorin': '1' } };
  expect((await app.request('/api/bgg/call', init)).status).toBe(500);
  expect(lines).toEqual([expect.stringMatching(/^POST \/api\/bgg\/call: Error: aborted/)]);
  expect(told).not.toHaveBeenCalled();
});

test('the small limit of reports does not hold for long notes on their way to BGG', async () => {
  // As a report, a body of this size gets 413. Here the missing header `x-ludorin` leads to 403,
  // so the limit of the reports does not reach this route, although both are mounted under `/api`.
  const body = `"${'x'.repeat(20_000)}"`;
  const answer = await app.request('/api/bgg/call', { method: 'POST', body });
  expect(answer.status).toBe(403);
});
