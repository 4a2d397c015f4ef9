import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { createApp } from './app';
import { ContentSettings } from './content_settings';
import { RelaySettings } from './relay_settings';

const folder = mkdtempSync(join(tmpdir(), 'client-'));
mkdirSync(join(folder, 'built'));
writeFileSync(join(folder, 'index.html'), '<h1>Hello</h1>');
writeFileSync(join(folder, 'built', 'a-1234.js'), 'let a;');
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

test.each(['/nothing', '/../package.json', '/%2e%2e/package.json', '/api/nothing'])(
  '%s is not there',
  async path => expect((await app.request(path)).status).toBe(404),
);

describe('reports', () => {
  const own = { 'x-ludorin': '1', 'sec-fetch-site': 'same-origin' };
  const send = async (
    body: string,
    { path = '/api/crash', headers = own as Record<string, string>, client = '192.0.2.1' } = {},
  ) => {
    const connection = { incoming: { socket: { remoteAddress: client } } };
    return (await app.request(path, { method: 'POST', headers, body }, connection)).status;
  };
  beforeEach(() => {
    lines.length = 0;
  });

  test('become one line each that a terminal can show, whatever they hold', async () => {
    const message = 'broken\nline \u009b2J \u001b[2J \u007f \u2028 \u202e \u{e0041} Zoë 🎲';
    expect(await send(JSON.stringify({ message }))).toBe(204);
    expect(lines).toHaveLength(1);
    expect(lines[0]).not.toMatch(/[\p{Cc}\p{Cf}\p{Zl}\p{Zp}]/u);
    expect(lines[0]).toContain('Zoë 🎲');
    expect(JSON.parse(lines[0] ?? '')).toMatchObject({ kind: 'crash', body: { message } });
  });

  test.each([
    ['no JSON', 'no json', 400],
    ['too long a text', `"${'x'.repeat(20_000)}"`, 413],
    ['JSON that is nested too deeply', `{"a":${'['.repeat(8000)}${']'.repeat(8000)}}`, 400],
  ])('are refused if they hold %s', async (_, body, status) => {
    expect(await send(body)).toBe(status);
    expect(lines).toEqual([]);
  });

  test.each(['/api/crash', '/api/events'])('to %s come from our own pages', async path => {
    const foreign = { ...own, 'sec-fetch-site': 'cross-site' };
    expect(await send('{}', { path, headers: foreign })).toBe(403);
    expect(await send('{}', { path, headers: { 'content-type': 'text/plain' } })).toBe(403);
    expect(lines).toEqual([]);
    expect(await send('{}', { path })).toBe(204);
  });

  test('of one client have a limit, which stops nobody else', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    for (let i = 0; i < 259; i++) await send('{}', { client: '192.0.2.2' });
    expect(lines.length).toBeLessThan(200);
    expect(await send('{}', { client: '192.0.2.2', path: '/api/events' })).toBe(429);
    expect(await send('{}', { client: '192.0.2.3' })).toBe(204);
    vi.useRealTimers();
  });
});

test('the small limit of reports does not hold for long notes on their way to BGG', async () => {
  const body = `"${'x'.repeat(20_000)}"`;
  const answer = await app.request('/api/bgg/call', { method: 'POST', body });
  expect(answer.status).toBe(403);
});
