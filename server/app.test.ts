import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { createApp } from './app';
import { ContentSettings } from './content_settings';
import { RelaySettings } from './relay_settings';

const folder = mkdtempSync(join(tmpdir(), 'client-'));
mkdirSync(join(folder, 'built'));
writeFileSync(join(folder, 'index.html'), '<h1>Hello</h1>');
writeFileSync(join(folder, 'built', 'a-1234.js'), 'let a;');

const lines: string[] = [];
const app = createApp({
  folder,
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

test.each(['/nothing', '/../package.json', '/%2e%2e/package.json', '/api/nothing'])(
  '%s is not there',
  async path => expect((await app.request(path)).status).toBe(404),
);

test('a report becomes one line, whatever it holds', async () => {
  const send = (body: string) => app.request('/api/crash', { method: 'POST', body });
  expect((await send('{"message":"broken\\nline"}')).status).toBe(204);
  expect(lines).toHaveLength(1);
  expect(JSON.parse(lines[0] ?? '')).toMatchObject({
    kind: 'crash',
    body: { message: 'broken\nline' },
  });
  expect((await send('no json')).status).toBe(400);
  expect((await send(`"${'x'.repeat(20_000)}"`)).status).toBe(413);
  expect(lines).toHaveLength(1);
});

test('the small limit of reports does not hold for long notes on their way to BGG', async () => {
  const body = `"${'x'.repeat(20_000)}"`;
  const answer = await app.request('/api/bgg/call', { method: 'POST', body });
  expect(answer.status).toBe(403);
});
