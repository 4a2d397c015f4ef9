import { createServer, type Server, type ServerResponse } from 'node:http';
import { type AddressInfo, connect, createServer as createTcpServer } from 'node:net';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { gzipSync } from 'node:zlib';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { eventually } from '#/async/test_eventually';
import type { HttpRequest } from '#/platform/http_client';
import { type BggForTests, startBggForTests } from '../fake_bgg/with_relay';
import { RelaySettings } from './relay_settings';

// A public name whose owner lets it lead to this computer.
vi.mock('node:dns', async original => {
  const dns = await original<typeof import('node:dns')>();
  const lookup = (name: string, options: object, done: (...found: unknown[]) => void) =>
    name === 'trap.example'
      ? done(null, [{ address: '::ffff:127.0.0.1', family: 6 }])
      : dns.lookup(name, options, done);
  return { ...dns, lookup };
});

const signIn = (password = 'meeple'): HttpRequest => ({
  service: 'login',
  method: 'POST',
  path: ['login', 'api', 'v1'],
  json: { credentials: { username: 'demo', password } },
});
const xml = (name: string, query: Record<string, string>): HttpRequest => ({
  service: 'site',
  path: ['xmlapi2', name],
  query,
});

const ways: BggForTests[] = [];
async function start(settings: Partial<RelaySettings> = {}): Promise<BggForTests> {
  const way = await startBggForTests({ settings });
  ways.push(way);
  return way;
}

let way: BggForTests;
beforeAll(async () => {
  way = await start();
});
beforeEach(() => {
  way.bgg.reset();
  way.log.length = 0;
});
afterAll(() => Promise.all(ways.map(each => each.close())));

/** A server that the relay should keep away from. It counts who comes. */
const strangers: Server[] = [];
async function startStranger(answer: (response: ServerResponse) => void) {
  const stranger = { address: '', visits: 0 };
  const server = createServer((_, response) => {
    stranger.visits++;
    answer(response);
  });
  strangers.push(server);
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  stranger.address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  return stranger;
}
afterEach(() => {
  for (const server of strangers.splice(0)) {
    server.closeAllConnections();
    server.close();
  }
});

describe('the whole way', () => {
  test('signs in, reads, changes and shows pictures', async () => {
    const client = way.newClient();
    expect(await client.send(signIn())).toMatchObject({ status: 204, statusText: 'No Content' });

    const things = await client.send(xml('thing', { id: '9,3', stats: '1' }));
    expect(things.body.match(/<item [^>]*>/g)).toEqual([
      '<item type="boardgame" id="3">',
      '<item type="boardgame" id="9">',
    ]);

    const collection = xml('collection', { username: 'demo', stats: '1' });
    expect(await client.send(collection)).toMatchObject({ status: 202 });
    expect((await client.send(collection)).body.match(/<item /g)).toHaveLength(250);

    const plays = async (page: string) => {
      const { body } = await client.send(xml('plays', { username: 'demo', page }));
      return body.match(/<play /g)?.length ?? 0;
    };
    expect([await plays('1'), await plays('2'), await plays('3'), await plays('4')]).toEqual([
      100, 100, 30, 0,
    ]);

    const form = {
      action: 'save',
      objectid: '9',
      playdate: '2024-03-05 20:15:00',
      comments: 'Zoë & Jörg\r\nwon',
      'players[0][playerid]': 'player_0',
      'players[0][name]': 'Zoë',
    };
    const saved = await client.send({
      service: 'site',
      method: 'POST',
      path: ['geekplay.php'],
      form,
    });
    expect(JSON.parse(saved.body)).toMatchObject({ playid: expect.stringMatching(/^\d+$/) });
    expect(way.bgg.requests.at(-1)?.fields).toEqual(Object.entries(form));
    expect(await plays('3')).toBe(31);

    const picture = await client.picture(`${way.bgg.address}/img/thumbnail/9.png`);
    expect(picture.type).toBe('image/png');
    const start = new Uint8Array(await picture.arrayBuffer()).slice(0, 4);
    expect(start).toEqual(new Uint8Array([0x89, 0x50, 0x4e, 0x47]));
  });

  test('sessions of two clients do not mix', async () => {
    await way.newClient().send(signIn());
    const { body } = await way.newClient().send({
      service: 'site',
      method: 'POST',
      path: ['geekplay.php'],
      form: { action: 'delete', playid: '1' },
    });
    expect(JSON.parse(body)).toEqual({ error: 'You must login to save plays' });
  });

  test('a missing application token differs from a wrong password', async () => {
    const { newClient } = await start({ token: null });
    await expect(newClient().send(xml('hot', {}))).rejects.toMatchObject({ reason: 'token' });
    expect(await newClient().send(signIn('wrong'))).toMatchObject({ status: 401 });
  });
});

describe('requests that are not carried', () => {
  const get = (...path: string[]): HttpRequest => ({ service: 'site', path });
  const thing = xml('thing', { id: '1' });
  test.each<[string, object]>([
    ['another page', get('geekmail.php')],
    ['the parent folder', get('xmlapi2', '..', 'geekmail.php')],
    ['an encoded parent folder', get('xmlapi2', '%2e%2e', 'hot')],
    ['a path in one segment', get('xmlapi2/thing')],
    ['an encoded slash', { service: 'json', path: ['api', 'videos', '1%2f..%2f..'] }],
    ['the end of a path cut off', { ...get('api', 'fans', '#'), method: 'DELETE', json: {} }],
    ['an address as path', get('', 'example.org', 'x')],
    ['another service', { ...thing, service: 'https://example.org' }],
    ['another method', { ...thing, method: 'DELETE' }],
    ['another parameter', xml('thing', { id: '1', callback: 'x' })],
    ['a hidden parameter', xml('thing', { 'id=1&callback': 'x' })],
    ['another form field', { ...get('geekplay.php'), method: 'POST', form: { admin: '1' } }],
    [
      'JSON that is nested too deeply',
      { ...signIn(), json: { credentials: JSON.parse('['.repeat(3000) + ']'.repeat(3000)) } },
    ],
    ['a host of its own', { ...thing, host: 'example.org' }],
    ['a second header in the authorisation', { ...thing, authorization: 'a\r\nx-evil: 1' }],
  ])('%s', async (_, request) => {
    await expect(way.newClient().send(request as HttpRequest)).rejects.toMatchObject({
      reason: 'refused',
    });
    expect(way.bgg.requests).toEqual([]);
  });

  test('a value cannot add a parameter', async () => {
    await way.newClient().send(xml('search', { query: 'a&exact=1#', type: 'boardgame' }));
    expect(way.bgg.requests[0]?.query).toEqual({ query: 'a&exact=1#', type: 'boardgame' });
  });

  test('half a character does no harm', async () => {
    await way.newClient().send(xml('search', { query: 'Azul \ud83d' }));
    expect(way.bgg.requests[0]?.query).toEqual({ query: 'Azul \ufffd' });
  });
});

describe("another site's page", () => {
  const own = { 'x-ludorin': '1', 'content-type': 'application/json' };
  test.each<[string, Record<string, string>, number]>([
    ['this application', { ...own, 'sec-fetch-site': 'same-origin' }, 200],
    ['this application in an old browser', { ...own, origin: 'SELF' }, 200],
    ['another site', { ...own, 'sec-fetch-site': 'cross-site', origin: 'SELF' }, 403],
    ['another site in an old browser', { ...own, origin: 'https://example.org' }, 403],
    ['a page without origin', { ...own, origin: 'null' }, 403],
    ['a plain form', { 'content-type': 'text/plain', 'sec-fetch-site': 'same-origin' }, 403],
  ])('%s', async (_, headers, status) => {
    const response = await fetch(`${way.address}/api/bgg/call`, {
      method: 'POST',
      headers: { ...headers, ...(headers.origin === 'SELF' && { origin: way.address }) },
      body: JSON.stringify({ ...signIn(), cookie: '' }),
    });
    expect(response.status).toBe(status);
    expect(way.bgg.requests).toHaveLength(status === 200 ? 1 : 0);
  });

  test('gets no permission to send our header', async () => {
    const response = await fetch(`${way.address}/api/bgg/call`, {
      method: 'OPTIONS',
      headers: { origin: 'https://example.org', 'access-control-request-headers': 'x-ludorin' },
    });
    expect([...response.headers.keys()].filter(name => name.startsWith('access-'))).toEqual([]);
  });
});

describe('redirects', () => {
  test('a sign-in follows one and keeps its cookies', async () => {
    const headers = { location: '/login/api/v1?again', 'set-cookie': 'first=1; path=/' };
    way.bgg.next({ match: '/login/api/v1', status: 307, headers });
    const { status, setCookies } = await way.newClient().send(signIn());
    expect(status).toBe(204);
    expect(setCookies[0]).toBe('first=1; path=/');

    way.bgg.next({ match: '/login/api/v1', status: 302, headers, times: 2 });
    expect(await way.newClient().send(signIn())).toMatchObject({ status: 302 });
  });

  test('no redirect leads to another host', async () => {
    const stranger = await startStranger(response => response.end('Thank you'));
    const headers = { location: stranger.address };
    const picture = '/img/image/1.png';
    for (const match of ['/login/api/v1', '/xmlapi2/hot', picture]) {
      way.bgg.next({ match, status: 307, headers });
    }
    expect(await way.newClient().send(signIn())).toMatchObject({ status: 307 });
    expect(await way.newClient().send(xml('hot', {}))).toMatchObject({ status: 307 });
    await expect(way.newClient().picture(way.bgg.address + picture)).rejects.toMatchObject({
      reason: 'refused',
    });
    expect(stranger.visits).toBe(0);
  });

  test('a form is never sent twice', async () => {
    const headers = { location: '/geekplay.php' };
    way.bgg.next({ match: '/geekplay.php', status: 307, headers });
    const form = { action: 'save' };
    await way.newClient().send({ service: 'site', method: 'POST', path: ['geekplay.php'], form });
    expect(way.bgg.requests).toHaveLength(1);
  });
});

test('a change goes on, and counts, when the page that sent it is closed', async () => {
  const isAwaited: boolean[] = [];
  const slow = await startStranger(response => {
    setTimeout(() => {
      isAwaited.push(!response.destroyed);
      response.end('{}');
    }, 200);
  });
  const client = (await start({ site: slow.address, callsAtOnce: 1 })).newClient();
  const page = new AbortController();
  vi.spyOn(AbortSignal, 'timeout').mockReturnValueOnce(page.signal);
  const form = { action: 'save' };
  const answer = client.send({ service: 'site', method: 'POST', path: ['geekplay.php'], form });
  answer.catch(() => {});
  await vi.waitFor(() => expect(slow.visits).toBe(1));
  page.abort();
  await expect(answer).rejects.toThrow();
  expect(await client.send(xml('hot', {}))).toMatchObject({ status: 429 });
  await vi.waitFor(() => expect(isAwaited).toEqual([true]));
});

describe('pictures', () => {
  test('come from the listed hosts alone', async () => {
    const stranger = await startStranger(response =>
      response.writeHead(200, { 'content-type': 'image/png' }).end('x'),
    );
    const { host } = new URL(way.bgg.address);
    const port = new URL(stranger.address).port;
    for (const address of [
      `${stranger.address}/a.png`,
      `http://${host}@127.0.0.1:${port}/a.png`,
      `http://localhost:${port}/a.png`,
      `http://[::ffff:127.0.0.1]:${port}/a.png`,
      'http://169.254.169.254/latest/meta-data/',
      `https://${host}/img/image/1.png`,
      'file:///etc/passwd',
      'data:image/png;base64,AAAA',
      'not an address',
    ]) {
      await expect(way.newClient().picture(address), address).rejects.toMatchObject({
        reason: 'refused',
      });
    }
    expect(stranger.visits).toBe(0);
  });

  test('answers other than pictures are refused', async () => {
    const svg = { 'content-type': 'image/svg+xml' };
    way.bgg.next({ match: '/img/image/1.png', status: 200, headers: svg, body: '<svg/>' });
    for (const id of [1, 301, 302]) {
      await expect(
        way.newClient().picture(`${way.bgg.address}/img/image/${id}.png`),
      ).rejects.toMatchObject({ reason: 'refused' });
    }
  });

  test('a listed name that leads into our network is not called', async () => {
    let visits = 0;
    const inside = createTcpServer(socket => {
      visits++;
      socket.destroy();
    });
    await new Promise<void>(resolve => inside.listen(0, resolve));
    const origin = `https://trap.example:${(inside.address() as AddressInfo).port}`;
    const { newClient } = await start({ pictures: [origin] });
    await expect(newClient().picture(`${origin}/a.png`)).rejects.toMatchObject({
      reason: 'unreachable',
    });
    inside.close();
    expect(visits).toBe(0);
  });
});

describe('limits', () => {
  const hot = xml('hot', {});

  test('answers that are too long, also when packed', async () => {
    const bomb = gzipSync(Buffer.alloc(2_000_000));
    const stranger = await startStranger(response =>
      response.writeHead(200, { 'content-encoding': 'gzip' }).end(bomb),
    );
    const { newClient, log } = await start({ site: stranger.address, maxBytes: 1_000_000 });
    expect(bomb.length).toBeLessThan(10_000);
    await expect(newClient().send(hot)).rejects.toThrow('unreachable');
    expect(log).toEqual(['BGG GET xmlapi2/hot: refused']);
  });

  const trickle = (response: ServerResponse) => {
    const timer = setInterval(() => response.write(' '), 50);
    response.on('close', () => clearInterval(timer));
  };
  test.each<[string, (response: ServerResponse) => void, Partial<RelaySettings>]>([
    ['no answer', () => {}, { silence: 300 }],
    ['an answer that stops', response => response.write('<items>'), { silence: 300 }],
    ['an answer that trickles', trickle, { deadline: 300 }],
  ])('%s', async (_, answer, settings) => {
    const { address } = await startStranger(answer);
    const { newClient, log } = await start({ site: address, ...settings });
    // A busy server tidies up its memory all the time.
    setFlagsFromString('--expose-gc');
    const tidying = setInterval(runInNewContext('gc'), 50);
    await expect(newClient().send(hot)).rejects.toThrow(/timeout|unreachable/);
    clearInterval(tidying);
    expect(log).toEqual(['BGG GET xmlapi2/hot: timeout']);
  });

  test('a service that is away', async () => {
    const { newClient } = await start({ site: 'http://127.0.0.1:1' });
    await expect(newClient().send(hot)).rejects.toMatchObject({ reason: 'unreachable' });
  });

  test('too many calls', async () => {
    vi.useFakeTimers({ toFake: ['Date'] });
    const { newClient } = await start({ callsPerMinute: 2 });
    const statuses = [];
    for (let i = 0; i < 3; i++) statuses.push((await newClient().send(hot)).status);
    vi.advanceTimersByTime(60_000);
    statuses.push((await newClient().send(hot)).status);
    vi.useRealTimers();
    expect(statuses).toEqual([200, 200, 429, 200]);
  });

  const many = <T>(count: number, entry: (i: number) => [string, T]) =>
    Object.fromEntries(Array.from({ length: count }, (_, i) => entry(i)));
  const parts = 'playerid name username color position score win rating new'.split(' ');
  const save = { service: 'site', method: 'POST', path: ['geekplay.php'] } as const;
  test.each<[string, HttpRequest]>([
    ['wrong texts', { ...hot, path: Array(120_000).fill(0) }],
    ['lists', { ...hot, json: many(20_000, i => [`${i}`, []]) }],
    [
      'fields',
      {
        ...save,
        form: many(8000, i => [`players[${i % 1000}][${parts[Math.floor(i / 1000)]}]`, '']),
      },
    ],
  ])('thousands of %s do not keep the server from others', async (_, request) => {
    const { address } = await startStranger(response => response.end('{}'));
    const { newClient } = await start({ site: address });
    const before = process.cpuUsage();
    for (let i = 0; i < 10; i++)
      await newClient()
        .send(request)
        .catch(() => {});
    expect(process.cpuUsage(before).user).toBeLessThan(1_000_000);
  });

  test('too many calls at one time', async () => {
    const { newClient, bgg } = await start({ callsAtOnce: 2 });
    bgg.next({ match: '/xmlapi2/hot', delayMs: 200, times: 2 });
    const answers = await Promise.all([1, 2, 3].map(() => newClient().send(hot)));
    expect(answers.map(({ status }) => status).sort()).toEqual([200, 200, 429]);
    expect(await newClient().send(hot)).toMatchObject({ status: 200 });
  });

  describe('of an endless picture that nobody reads', () => {
    /** Asks for it over a connection of its own, and gives that. */
    async function startReader(settings: Partial<RelaySettings>) {
      const endless = { sent: 0 };
      const stranger = await startStranger(response => {
        const write = () => {
          do endless.sent += 100_000;
          while (response.write(Buffer.alloc(100_000)));
        };
        response.writeHead(200, { 'content-type': 'image/png' }).on('drain', write);
        write();
      });
      const relay = await start({ ...settings, maxBytes: 1e9, pictures: [stranger.address] });
      const body = JSON.stringify({ address: `${stranger.address}/a.png` });
      const reader = connect(Number(new URL(relay.address).port), '127.0.0.1').pause();
      reader.on('error', () => {});
      const head = `POST /api/bgg/picture HTTP/1.1\r\nhost: a\r\nx-ludorin: 1\r\ncontent-length: ${body.length}`;
      reader.write(`${head}\r\n\r\n${body}`);
      await eventually(() => expect(endless.sent).toBeGreaterThan(0));
      const status = async () => (await relay.newClient().send(hot)).status;
      return { reader, endless, status };
    }

    test('the call is under way until the reader leaves, and takes no memory', async () => {
      const { reader, endless, status } = await startReader({ callsAtOnce: 1 });
      expect(await status()).toBe(429);
      await new Promise(resolve => setTimeout(resolve, 1000));
      expect(endless.sent).toBeLessThan(30_000_000);
      reader.destroy();
      await eventually(async () => expect(await status()).toBe(200));
    });

    test('the connection is closed when time is up', async () => {
      const { reader, status } = await startReader({ callsAtOnce: 1, deadline: 1000 });
      await eventually(async () => expect(await status()).toBe(200));
      reader.destroy();
    });
  });

  describe('of passwords', () => {
    const tryOut = async ({ newClient }: BggForTests, passwords: readonly string[]) => {
      const answers = passwords.map(password => newClient().send(signIn(password)));
      return (await Promise.all(answers)).map(({ status }) => status);
    };

    test('few wrong ones reach BGG, also at one time', async () => {
      vi.useFakeTimers({ toFake: ['Date'] });
      const club = await start({ wrongForOne: 3 });
      const statuses = await tryOut(club, Array(20).fill('wrong'));
      expect(statuses.filter(status => status === 401)).toHaveLength(3);
      expect(await tryOut(club, ['meeple'])).toEqual([429]);
      expect(club.bgg.requests).toHaveLength(3);
      vi.advanceTimersByTime(60_000);
      expect(await tryOut(club, ['meeple'])).toEqual([204]);
      vi.useRealTimers();
    });

    test('those who left while they waited are forgotten', async () => {
      const silent = await startStranger(() => {});
      const { newClient } = await start({ login: silent.address, wrongForOne: 1, silence: 1000 });
      const page = new AbortController();
      const timeout = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(page.signal);
      const answers = [1, 2, 3].map(() => newClient().send(signIn()));
      await vi.waitFor(() => expect(silent.visits).toBe(1));
      page.abort();
      await Promise.allSettled(answers);
      timeout.mockRestore();
      await expect(newClient().send(signIn())).rejects.toMatchObject({ reason: 'timeout' });
      expect(silent.visits).toBe(2);
    });

    test('a whole club signs in at one time, and while BGG is out of order', async () => {
      const club = await start({ wrongForOne: 3 });
      club.bgg.limit({ signIns: 100 });
      club.bgg.next({ match: '/login/api/v1', status: 503, times: 5 });
      const statuses = await tryOut(club, ['wrong', ...Array(35).fill('meeple')]);
      expect(statuses.filter(status => status === 429)).toEqual([]);
      expect(statuses.filter(status => status === 204).length).toBeGreaterThanOrEqual(30);
    });
  });
});

test('the log names what failed, and no value of it', async () => {
  const { newClient, log } = await start({ login: 'http://127.0.0.1:1', token: 'wrong-token' });
  const client = newClient();
  await expect(client.send(signIn('secret-password'))).rejects.toThrow('unreachable');
  await expect(client.send(xml('plays', { username: 'secret-name' }))).rejects.toThrow('token');
  await expect(
    client.send({ ...xml('secret-path', {}), authorization: 'secret-token' }),
  ).rejects.toThrow('refused');
  expect(log).toEqual([
    'BGG POST login/api/v1: unreachable',
    'BGG GET xmlapi2/plays: token',
    'BGG call: refused',
  ]);
});

test('settings take plain http for this computer only', () => {
  const site = (BGG_SITE: string) => RelaySettings.read({ BGG_SITE }).site;
  expect(site('http://127.0.0.1:4010')).toBe('http://127.0.0.1:4010');
  expect(site('https://example.org/')).toBe('https://example.org');
  expect(site('')).toBe('https://boardgamegeek.com');
  for (const wrong of [
    'http://example.org',
    'http://127.0.0.1.example.org',
    'https://example.org/path',
    'https://user:password@example.org',
    'example.org',
  ]) {
    expect(() => site(wrong), wrong).toThrow('BGG_SITE must look like');
  }
});
