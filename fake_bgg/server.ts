import type { AddressInfo } from 'node:net';
import { serve } from '@hono/node-server';
import { Hono } from 'hono';
import { createFaults, type Fault } from './faults';
import { jsonApi } from './json_api';
import { startLag } from './lag';
import { createLimits, type Limits } from './limits';
import type { ShortLists } from './short_lists';
import { site } from './site';
import { createWorld, type World } from './world';
import { xmlApi } from './xml_api';

/** A request as the service received it. Passwords are left out. */
type LoggedRequest = Readonly<{
  method: string;
  path: string;
  query: Readonly<Record<string, string>>;
  /** The form's fields, in the order in which they came. */
  fields: readonly (readonly [string, string])[];
}>;

export type FakeBgg = Readonly<{
  /** Like "http://127.0.0.1:4010". */
  address: string;
  /** Settings of the relay that lead it to this service instead of the real one. */
  relaySettings: Readonly<{
    site: string;
    json: string;
    login: string;
    pictures: readonly string[];
    token: string;
  }>;
  world: World;
  requests: LoggedRequest[];
  /** The next fitting requests get this answer. */
  next(fault: Fault): void;
  /**
   * The next lists of games and plays still show what stands now, without a number all of them;
   * `lag(0)` ends it.
   */
  lag(answers?: number): void;
  /** The next lists of games and plays come short, as a rule one, and as a rule empty. */
  shorten(lists?: Partial<ShortLists>): void;
  /** It turns away requests or sign-ins above these numbers, and has forgotten all earlier ones. */
  limit(limits: Partial<Limits>): void;
  /** Ends all sessions, as time does. */
  expire(): void;
  /** Everything is again as at the start. */
  reset(): void;
  close(): Promise<void>;
}>;

/**
 * A stand-in for BoardGameGeek: invented games, accounts that can be changed, nothing kept on disk.
 * Only this computer can reach it.
 */
export async function startFakeBgg(
  options: Readonly<{ port: number; games?: number }>,
): Promise<FakeBgg> {
  const gameCount = options.games ?? 320;
  const world = createWorld(gameCount);
  const requests: LoggedRequest[] = [];
  const faults = createFaults();
  const limits = createLimits();
  const token = 'token-of-the-stand-in';

  const lag = (answers = Number.POSITIVE_INFINITY) => startLag(world, answers);
  const shorten = (lists: Partial<ShortLists> = {}) => {
    world.shortLists = { answers: 1, of: null, keep: 0, isCounted: false, ...lists };
  };
  const expire = () => world.sessions.clear();
  const reset = () => {
    Object.assign(world, createWorld(gameCount));
    requests.length = 0;
    faults.clear();
    limits.reset();
  };

  const app = new Hono();

  // For tests in a browser, which run in another process.
  app.post('/__fake/reset', c => {
    reset();
    return c.body(null, 204);
  });
  app.post('/__fake/expire', c => {
    expire();
    return c.body(null, 204);
  });
  app.post('/__fake/next', async c => {
    faults.add(await c.req.json());
    return c.body(null, 204);
  });
  app.post('/__fake/lag', async c => {
    const { answers } = await c.req.json();
    lag(answers);
    return c.body(null, 204);
  });
  app.post('/__fake/limit', async c => {
    limits.set(await c.req.json());
    return c.body(null, 204);
  });
  app.get('/__fake/log', c => c.json(requests));
  app.get('/__fake/state', c =>
    c.json(
      world.accounts.map(({ username, collection, plays, fans }) => ({
        username,
        collection,
        plays,
        fans: Object.fromEntries(fans),
      })),
    ),
  );

  app.use(async (c, next) => {
    const isForm = c.req.header('content-type')?.startsWith('multipart/form-data');
    const form = isForm ? [...(await c.req.formData())] : [];
    requests.push({
      method: c.req.method,
      path: c.req.path,
      query: c.req.query(),
      fields: form.map(([name, content]) => [name, String(content)] as const),
    });
    return faults.answer(c, next);
  });

  app.use(limits.answer);
  // The site takes clients that do not name themselves for robots.
  app.use((c, next) =>
    /^\w+\/\d/.test(c.req.header('user-agent') ?? '')
      ? next()
      : Promise.resolve(c.text('Who are you?', 403)),
  );

  app.route('/xmlapi2', xmlApi(world, token));
  app.route('/', site(world));
  app.route('/api', jsonApi(world));

  const server = serve({ fetch: app.fetch, port: options.port, hostname: '127.0.0.1' });
  await new Promise<void>((resolve, reject) => {
    server.once('listening', resolve);
    server.once('error', reject);
  });
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  return {
    address,
    relaySettings: { site: address, json: address, login: address, pictures: [address], token },
    world,
    requests,
    next: faults.add,
    lag,
    shorten,
    limit: limits.set,
    expire,
    reset,
    close: () =>
      new Promise(resolve => {
        server.close(() => resolve());
        if ('closeAllConnections' in server) server.closeAllConnections();
      }),
  };
}
