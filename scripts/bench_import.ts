// A first import beside fetching the same answers of BGG and throwing them away.
import { isMainThread, parentPort, Worker } from 'node:worker_threads';
import { testApp } from '#/app/test_app';
import { BGGTaskModule } from '#/modules/bgg_task_module';
import { createHttpClient, type HttpClient, type HttpRequest } from '#/platform/http_client';
import { memoryPlatform } from '#/platform/platform';
import { createAccount } from '../fake_bgg/accounts';
import { startBggForTests } from '../fake_bgg/with_relay';

const GAMES = 2000;
const PLAYS = 5000;
const RUNS = 8;
const USER = 'collector';

// Jobs tell what they find.
console.warn = () => {};

/** In a thread of its own, as the phone does not do the work of BGG and the relay. */
async function serve(): Promise<void> {
  // The world holds 2,050 games for an import that must end with 2,000. Without a limit on calls
  // per minute, no waiting for BGG's allowance gets into either time.
  const { bgg, address } = await startBggForTests({
    games: GAMES + 50,
    settings: { callsPerMinute: Number.POSITIVE_INFINITY },
  });
  const account = createAccount(bgg.world.games, USER, 1005, GAMES + 1, PLAYS);
  account.promises = 0;
  bgg.world.accounts.push(account);
  // Sent only after the account is in the world, since measure() starts importing as soon as this
  // message arrives.
  parentPort?.postMessage(`${address}/api/bgg`);
}

/** A client that remembers what it was asked. */
function recordingClient(relay: string, requests: HttpRequest[]): HttpClient {
  const client = createHttpClient(relay);
  return {
    ...client,
    // Notes the request before passing it on, so the list keeps the order of sending and also
    // holds requests that fail.
    send(request) {
      requests.push(request);
      return client.send(request);
    },
  };
}

async function importAll(relay: string, requests: HttpRequest[]): Promise<number> {
  const platform = {
    ...memoryPlatform(),
    createHttpClient: () => recordingClient(relay, requests),
  };
  const app = await testApp(platform);
  // Palettes are answered with null at once, which keeps work on pictures out of the duration.
  app.images.getImagePaletteInfo = async () => null;
  await app.repository.gamesService.getGames();
  const start = performance.now();
  const result = await BGGTaskModule.performDownloadBGG(app, { of: USER });
  const duration = performance.now() - start;
  const { length: games } = await app.repository.gamesService.getGames();
  const { length: plays } = await app.repository.playsService.getAllPlayIds();
  // Checked after the clock has stopped. An import that ends early would look fast, so it throws
  // instead of setting a record.
  if (result !== 'completed' || games !== GAMES || plays !== PLAYS) {
    throw new Error(`${result}: ${games} games, ${plays} plays`);
  }
  return duration;
}

/** With as many requests at a time as the import has. */
async function fetchAll(relay: string, requests: readonly HttpRequest[]): Promise<number> {
  const start = performance.now();
  // All three workers draw from this one iterator, so each request is sent once. With five
  // requests they take the first three, and whoever is done first takes the fourth.
  const queue = requests.values();
  const work = async () => {
    for (const request of queue) await createHttpClient(relay).send(request);
  };
  await Promise.all([work(), work(), work()]);
  return performance.now() - start;
}

async function measure(): Promise<void> {
  const server = new Worker(new URL(import.meta.url));
  const relay = await new Promise<string>(resolve => server.once('message', resolve));
  const best = { import: Number.POSITIVE_INFINITY, fetch: Number.POSITIVE_INFINITY };
  for (let run = 0; run < RUNS; run++) {
    // A new list for each run, filled by importAll and then replayed by fetchAll. The order of the
    // two calls matters: the other way round, fetchAll would find the list empty and take almost
    // no time.
    const requests: HttpRequest[] = [];
    best.import = Math.min(best.import, await importAll(relay, requests));
    best.fetch = Math.min(best.fetch, await fetchAll(relay, requests));
  }
  console.table({
    [`import of ${GAMES} games and ${PLAYS} plays`]: {
      'ms fetching alone': Math.round(best.fetch),
      'ms here': Math.round(best.import),
      ratio: Number((best.import / best.fetch).toPrecision(3)),
    },
  });
  await server.terminate();
}

// The worker loads this same module, and isMainThread decides which half of it runs.
await (isMainThread ? measure() : serve());
