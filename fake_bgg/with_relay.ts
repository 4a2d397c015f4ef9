import type { AddressInfo } from 'node:net';
import { serve } from '@hono/node-server';
import { Hono } from 'hono';
import { createHttpClient, type HttpClient } from '#/platform/http_client';
import { relay } from '../server/relay';
import { RelaySettings } from '../server/relay_settings';
import { type FakeBgg, startFakeBgg } from './server';

export type BggForTests = Readonly<{
  bgg: FakeBgg;
  /** The relay's output. */
  log: string[];
  /** The address that pages of this server would have. */
  address: string;
  newClient(): HttpClient;
  close(): Promise<void>;
}>;

/** The whole way from a client to the service, as in use, on ports of its own. */
export async function startBggForTests(
  options: Readonly<{ games?: number; settings?: Partial<RelaySettings> }> = {},
): Promise<BggForTests> {
  const bgg = await startFakeBgg({ port: 0, ...options });
  const log: string[] = [];
  const settings = { ...RelaySettings.init(), ...bgg.relaySettings, ...options.settings };
  const app = new Hono().route(
    '/api',
    relay(settings, line => log.push(line)),
  );
  const server = serve({ fetch: app.fetch, port: 0, hostname: '127.0.0.1' });
  await new Promise<void>(resolve => server.once('listening', resolve));
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  return {
    bgg,
    log,
    address,
    newClient: () => createHttpClient(`${address}/api/bgg`),
    async close() {
      if ('closeAllConnections' in server) server.closeAllConnections();
      await new Promise(resolve => server.close(resolve));
      await bgg.close();
    },
  };
}
