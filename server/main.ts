import { createServer as createHttpServer } from 'node:http';
import { createServer as createHttpsServer } from 'node:https';
import { type AddressInfo, isIPv6 } from 'node:net';
import { fileURLToPath } from 'node:url';
import { serve } from '@hono/node-server';
import { createApp } from './app';
import { readContent } from './content';
import { standardOutput } from './log';
import { readSettings } from './settings';

/** A wrong setting is told in one line. */
function stop(error: unknown): never {
  console.error(`The server could not start: ${error instanceof Error ? error.message : error}`);
  process.exit(1);
}
process.once('uncaughtException', stop);

const settings = readSettings(process.env);
const log = standardOutput();
const app = createApp({
  folder: fileURLToPath(new URL('../client', import.meta.url)),
  earlier: fileURLToPath(new URL('../../earlier/client', import.meta.url)),
  relay: settings.relay,
  content: settings.content,
  log,
});

const server = serve(
  {
    fetch: app.fetch,
    port: settings.port,
    hostname: settings.host,
    ...(settings.tls
      ? { createServer: createHttpsServer, serverOptions: settings.tls }
      : { createServer: createHttpServer }),
  },
  ({ port }: AddressInfo) => {
    process.off('uncaughtException', stop);
    const host = settings.host === '127.0.0.1' ? 'localhost' : settings.host;
    const name = isIPv6(host) ? `[${host}]` : host;
    console.log(`Ludorin is ready: ${settings.tls ? 'https' : 'http'}://${name}:${port}`);
    if (!settings.relay.token) {
      console.log('Nothing can be imported from BGG: BGG_API_TOKEN is not set (see README.md).');
    }
    void readContent(settings.content, log);
  },
);

// Whoever takes nothing of an answer for half a minute is gone. BGG has that long to begin one.
server.setTimeout(settings.relay.deadline + 5000);

const { port, host } = settings;
const obstacles: Readonly<Record<string, string>> = {
  EADDRINUSE: `PORT: ${port} is in use by another program, or by a Ludorin that already runs`,
  EACCES: `PORT: only an administrator may use ${port}. Choose a number above 1023`,
  EADDRNOTAVAIL: `HOST: this computer does not have the address "${host}"`,
  ENOTFOUND: `HOST: this computer does not have the address "${host}"`,
};
server.on('error', (error: NodeJS.ErrnoException) => stop(obstacles[error.code ?? ''] ?? error));

// Answers that are under way are finished, idle connections are not waited for.
for (const signal of ['SIGTERM', 'SIGINT'] as const) {
  // Not "once": from a terminal the signal comes twice, as npm passes it on, and the second would cut them off.
  process.on(signal, () => {
    server.close(() => process.exit(0));
    if ('closeIdleConnections' in server) server.closeIdleConnections();
    setTimeout(() => process.exit(0), 5000).unref();
  });
}
