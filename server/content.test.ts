/*
 * Checks what `/content` answers and logs. The content files are the examples of the README,
 * written to a temporary folder, and a small local HTTP server plays the country services and
 * notes in `asked` what reaches it. `ask` builds a new application for each call, so nothing is
 * remembered from one call to the next. Tests of memory and limits therefore build one application
 * themselves and call it several times.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Hono } from 'hono';
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { eventually } from '#/async/test_eventually';
import { browserServerContent } from '#/platform/server_content';
import { content } from './content';
import { ContentSettings } from './content_settings';

const own = { 'x-ludorin': '1' };
const lines: string[] = [];
beforeEach(() => {
  lines.length = 0;
});

/** The user has agreed to all services of this server. */
function agreedTo(env: Record<string, string>) {
  const { countryServices } = ContentSettings.read(env);
  return { ...own, 'x-country-services': countryServices.map(each => new URL(each).origin).join() };
}

/** A request that a web server on this computer passes on for the phone. */
async function ask(env: Record<string, string>, phone = '', headers = agreedTo(env)) {
  const app = content(ContentSettings.read(env), line => lines.push(line));
  // `clientOf` reads `x-forwarded-for` only if the connection comes from this computer, and this
  // is one of the addresses it accepts as such. With an empty `phone` it falls back to this
  // address.
  const connection = { incoming: { socket: { remoteAddress: '::ffff:127.0.0.1' } } };
  const request = { headers: { ...headers, 'x-forwarded-for': phone } };
  return (await app.request('/content', request, connection)).json();
}

describe('the files', () => {
  const folder = mkdtempSync(join(tmpdir(), 'content-'));
  const readme = readFileSync('README.md', 'utf8');
  // Finds a file name in backticks at the start of a line and the nearest JSON block after it. The
  // layout of the README thus decides which files the tests write, and its examples have to stay
  // valid.
  const examples = [...readme.matchAll(/^`(\w+\.json)`.*?```json\n(.*?)```/gms)];
  const exampleOf = (file: string) => examples.find(([, name]) => name === file)?.[2] ?? '';
  const write = (name: string, text: string) => writeFileSync(join(folder, name), text);

  beforeEach(() => {
    // Tests below damage files, so each one starts from fresh copies.
    for (const [, name = '', text = ''] of examples) write(name, text);
  });
  afterAll(() => rmSync(folder, { recursive: true }));

  test('are delivered as the README explains them', async () => {
    expect(await ask({ CONTENT_FOLDER: folder })).toMatchObject({
      country: null,
      offers: {
        showAds: true,
        offers: [{ name_es: 'Un juego de ovejas', name_de: null, lang: 'es,pt' }],
        featured: [{ uuid: 'sheep-1', bggId: 12345, onlyForTesting: false }],
      },
      rules: { useAI: true, items: [{ expansions: [12346], chat: [{ lang: 'English' }] }] },
      publishers: [{ bggId: 12345, name: 'Woolly Games' }],
      odin_cards_en: [{ number: 'A1', type: 'ANYTIME_CARD' }],
      odin_cards_es: [],
      grand_hotel_austria_cards_en: [{ id: 1 }],
    });
    expect(lines).toEqual([]);
  });

  // Each row has a file, the part to replace, its replacement and the expected log line. A
  // lookahead picks one address among several: `https(?=\S+logo)` changes only the scheme of the
  // one that contains `logo`. Where the JSON itself is broken, the message gives the line; where a
  // single value is refused, it gives the path to it, such as `offers.0.endDate`.
  test.each([
    ['offers', /2099-12-31/, '31.12.2099', /^offers\.json: offers\.0\.endDate: .*yyyy-MM-dd/],
    ['offers', /,(?=\s+"offers")/, '', /^offers\.json: Expected ',' .*line 3$/],
    ['publishers', 'it was."', 'it was.",', /^publishers\.json: .*'\]' in line 10$/],
    ['publishers', /https(?=\S+logo)/, 'javascript', /^publishers\.json: 0\.image: /],
    [
      'offers',
      /https:..(?=shop.example.sheep")/,
      '',
      /^offers\.json: offers\.0\.url: .*web address/,
    ],
    ['offers', /https(?=\S+sheep-wide)/, 'http', /^offers\.json: featured\.0\.image: .*https/],
    ['rules', /https:../, '', /^rules\.json: items\.0\.chat\.0\.url: .*web address/],
    ['odin_cards_en', /ANYTIME/, 'SOMETIMES', /^odin_cards_en\.json: 0\.type: /],
    ['rules', /^.*$/s, 'null', /^rules\.json: /],
  ])('a mistake in %s (%s) holds back that file alone', async (name, part, mistake, line) => {
    write(`${name}.json`, exampleOf(`${name}.json`).replace(part, mistake));
    const answer = await ask({ CONTENT_FOLDER: folder });
    const heldBack = Object.keys(answer).filter(key => answer[key] === null);
    // Without a country service `country` is null in any case, so it is expected beside the
    // damaged file.
    expect(heldBack.sort()).toEqual(['country', name].sort());
    expect(lines).toEqual([expect.stringMatching(line)]);
  });

  test('with an unknown name are delivered without it, and it is logged', async () => {
    // The new spelling leaves an unknown `enddate` and no `endDate`. The offer stays, with null as
    // its end date.
    write('offers.json', exampleOf('offers.json').replace('endDate', 'enddate'));
    const offers = { offers: [{ endDate: null }] };
    expect(await ask({ CONTENT_FOLDER: folder })).toMatchObject({ offers });
    expect(lines).toEqual([expect.stringMatching(/^offers\.json: offers\.0\.enddate: /)]);
  });

  test('may begin with the mark that some editors write', async () => {
    // `JSON.parse` does not accept U+FEFF as white space, so the mark has to be gone before
    // parsing.
    write('offers.json', `\ufeff${exampleOf('offers.json')}`);
    expect(await ask({ CONTENT_FOLDER: folder })).toMatchObject({ offers: { showAds: true } });
  });

  test('in another encoding than UTF-8 are held back, in place of names with gaps', async () => {
    // Latin-1 writes `ö` as a single byte, which is not valid UTF-8 here. Lenient decoding would
    // put a replacement character into the name.
    const text = exampleOf('publishers.json').replace('Woolly', 'Wölly');
    writeFileSync(join(folder, 'publishers.json'), text, 'latin1');
    expect(await ask({ CONTENT_FOLDER: folder })).toMatchObject({ publishers: null });
    expect(lines).toEqual([expect.stringMatching(/^publishers\.json: .*utf-8/)]);
  });

  test('are not needed', async () => {
    // Empty lists mean that there is nothing to show, whereas null marks a file that is held back.
    // This holds without a folder and with an empty one.
    const nothing = { offers: { offers: [] }, rules: { items: [] }, odin_cards_en: [] };
    expect(await ask({})).toMatchObject(nothing);
    for (const [, name = ''] of examples) rmSync(join(folder, name));
    expect(await ask({ CONTENT_FOLDER: folder })).toMatchObject(nothing);
    expect(lines).toEqual([]);
  });
});

describe('the country', () => {
  /** Answers what the path says, and remembers what it was asked. */
  const asked: string[] = [];
  // `/used-up` names a country, but with an error status, so `ZZ` must not count. `/json` has `EU`
  // and `ESP` beside the wanted `ES`. The tests expect `es`, so the line break and the capitals of
  // `/text` have to go.
  const answers: Record<string, [number, string]> = {
    '/text': [200, 'ES\n'],
    '/json': [
      200,
      '{"continent_code":"EU","location":{"country_code3":"ESP","country_code2":"ES"}}',
    ],
    '/used-up': [429, '{"country":"ZZ"}'],
    '/unknown': [200, '{"country":null}'],
  };
  let server: Server;
  let address = '';

  beforeAll(async () => {
    server = createServer((request, response) => {
      asked.push(request.url ?? '');
      const [status, text] = answers[request.url?.split('?')[0] ?? ''] ?? [200, ''];
      response.writeHead(status).end(text);
    });
    await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
    address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  });
  beforeEach(() => {
    asked.length = 0;
  });
  afterAll(() => {
    // Connections that are kept alive could otherwise delay the closing of the server.
    server.closeAllConnections();
    server.close();
  });

  const services = (...paths: string[]) =>
    paths.map(path => `${address}${path}?key=secret&ip={ip}`).join(' ');

  // The second column is what the service receives. A public address is sent encoded and without
  // the prefix `::ffff:`. For a private or unreadable one the service is still asked, but with an
  // empty value, so `nonsense&key=other` cannot add a parameter.
  test.each([
    ['203.0.113.7', '203.0.113.7'],
    ['::ffff:203.0.113.7', '203.0.113.7'],
    ['2001:db8::7', '2001%3Adb8%3A%3A7'],
    ['192.168.1.20', ''],
    ['fd00::20', ''],
    ['nonsense&key=other', ''],
  ])('a phone at %s is looked up as "%s"', async (phone, ip) => {
    expect(await ask({ COUNTRY_SERVICES: services('/text') }, phone)).toMatchObject({
      country: 'es',
    });
    expect(asked).toEqual([`/text?key=secret&ip=${ip}`]);
  });

  test.each(['', 'https://former.example'])(
    'of a user who has agreed to "%s" is asked of nobody, but the user can read who would be',
    async agreed => {
      const env = { COUNTRY_SERVICES: services('/text') };
      // All three calls use this one application. The second looks up the country for the address,
      // and the third must still get null, although the address is the same.
      const app = content(ContentSettings.read(env), line => lines.push(line));
      const connection = { incoming: { socket: { remoteAddress: '203.0.113.7' } } };
      const countryOf = async (headers: Record<string, string>) =>
        (await app.request('/content', { headers }, connection)).json();
      const secretive = { ...own, 'x-country-services': agreed };
      const answer = { country: null, countryServices: [address] };
      expect(await countryOf(secretive)).toMatchObject(answer);
      expect(asked).toEqual([]);
      // Somebody else at the same address has agreed.
      expect(await countryOf(agreedTo(env))).toMatchObject({ country: 'es' });
      expect(await countryOf(secretive)).toMatchObject(answer);
    },
  );

  test('comes from the first service that knows it', async () => {
    // The third service knows the country, so the fourth is not asked. All four share one origin,
    // which the answer lists once, and the two failures before are not logged.
    const COUNTRY_SERVICES = services('/used-up', '/unknown', '/json', '/text');
    expect(await ask({ COUNTRY_SERVICES })).toMatchObject({
      country: 'es',
      countryServices: [address],
    });
    expect(asked).toHaveLength(3);
    expect(lines).toEqual([]);
  });

  test('is asked for once for each client, of whom none can call without end', async () => {
    const env = { COUNTRY_SERVICES: services('/text') };
    const app = content(ContentSettings.read(env), line => lines.push(line));
    const call = async (remoteAddress: string, headers = agreedTo(env)) => {
      const connection = { incoming: { socket: { remoteAddress } } };
      return (await app.request('/content', { headers }, connection)).status;
    };
    const foreign = { ...agreedTo(env), 'sec-fetch-site': 'cross-site' };
    expect(await call('203.0.113.7', foreign)).toBe(403);
    expect(asked).toEqual([]);

    // This call is awaited first, so the country is known before 100 calls come at once. Of those
    // the first 30 must pass, some are refused, and none asks the service again.
    expect(await call('203.0.113.7')).toBe(200);
    const answers = await Promise.all(Array.from({ length: 100 }, () => call('203.0.113.7')));
    expect(answers.slice(0, 30)).toEqual(Array(30).fill(200));
    expect(answers).toContain(429);
    expect(asked).toHaveLength(1);
    for (const other of ['203.0.113.8', '2001:db8::1', '2001:db8::2']) {
      expect(await call(other)).toBe(200);
    }
    expect(asked).toHaveLength(3);
  });

  test('is reported when nobody knows it, without addresses and keys, once an hour', async () => {
    const env = {
      COUNTRY_SERVICES: `${services('/used-up')} http://127.0.0.1:1/{ip}?key=secret`,
      ALERT_ADDRESS: `${address}/bot?text={text}`,
    };
    const app = content(ContentSettings.read(env), line => lines.push(line));
    const headers = { ...agreedTo(env), 'x-forwarded-for': '203.0.113.7' };
    const connection = { incoming: { socket: { remoteAddress: '127.0.0.1' } } };
    for (let i = 0; i < 2; i++) {
      const answer = await app.request('/content', { headers }, connection);
      expect(await answer.json()).toMatchObject({ country: null });
    }
    const host = new URL(address).host;
    const message = `No service tells the country: ${host} 429, 127.0.0.1:1 0`;
    expect(lines).toEqual([message, message]);
    const alerts = () => asked.filter(path => path.startsWith('/bot'));
    // Both calls write a log line, but only one alert goes out. It may arrive after the answer, so
    // the test waits for it.
    await eventually(() => expect(alerts()).toEqual([`/bot?text=${encodeURIComponent(message)}`]));
  });
});

test('the application is let in', async () => {
  const app = content(ContentSettings.read({}), line => lines.push(line));
  const server = new Hono().route('/api', app);
  // The loader of the browser runs against the server in memory, so this fails if the headers it
  // sends no longer satisfy the server. `finally` restores `fetch` even if loading fails.
  vi.stubGlobal('fetch', async (path: string, init: RequestInit) => server.request(path, init));
  const answer = browserServerContent.load([]).finally(() => vi.unstubAllGlobals());
  expect(await answer).toMatchObject({ country: null });
});

test.each([
  [{ CONTENT_FOLDER: '/nowhere' }, 'no folder'],
  [{ CONTENT_FOLDER: 'package.json' }, 'no folder'],
  [{ COUNTRY_SERVICES: 'https://geo.example/?key=secret' }, '{ip}'],
  [{ ALERT_ADDRESS: 'file:///etc/{text}' }, '{text}'],
])('refuses to start with %o', (env, reason) => {
  expect(() => ContentSettings.read(env)).toThrow(reason);
  // This also passes if nothing is thrown, which the line above rules out. Together they demand an
  // error that does not repeat the key from the address.
  expect(() => ContentSettings.read(env)).not.toThrow('secret');
});
