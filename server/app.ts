import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { secureHeaders } from 'hono/secure-headers';
import { callerOf, type Env } from './client_address';
import { content } from './content';
import type { ContentSettings } from './content_settings';
import { limitCalls } from './limit_calls';
import { limitLog } from './log';
import { oneAtATime } from './one_at_a_time';
import { relay } from './relay';
import type { RelaySettings } from './relay_settings';
import { reports } from './reports';

/** Far more than all phones of a club load at one time. */
const files = { callsPerMinute: Number.POSITIVE_INFINITY, callsAtOnce: 500 };

/** Delivers the built application from `folder` and answers what it asks under /api. */
export function createApp(options: {
  folder: string;
  /** Holds the code of the version before: pages that are still open go on loading from it. */
  earlier: string;
  relay: RelaySettings;
  content: ContentSettings;
  log: (line: string) => void;
}): Hono<Env> {
  const app = new Hono<Env>();
  const log = limitLog(options.log);

  app.use(
    oneAtATime,
    secureHeaders({
      contentSecurityPolicy: {
        defaultSrc: ["'self'"],
        // SQLite is WebAssembly.
        scriptSrc: ["'self'", "'wasm-unsafe-eval'"],
        styleSrc: ["'self'"],
        // Notes, offers and posts have pictures from anywhere.
        imgSrc: ["'self'", 'blob:', 'data:', 'https:', ...options.relay.pictures],
        objectSrc: ["'none'"],
        baseUri: ["'none'"],
        formAction: ["'self'"],
        frameAncestors: ["'none'"],
      },
      crossOriginEmbedderPolicy: false,
      // A phone may reach the server over plain http in the home network.
      strictTransportSecurity: false,
      referrerPolicy: 'no-referrer',
    }),
  );

  app.route(
    '/api',
    reports(() => limitLog(options.log)),
  );
  app.route('/api', relay(options.relay, log));
  app.route('/api', content(options.content, log));
  app.all('/api/*', c => c.text('Not found', 404));
  // A client can cause errors, too, such as by leaving in the middle of a call.
  app.onError((error, c) => {
    log(`${c.req.method} ${c.req.path}: ${error.stack}`, callerOf(c));
    return c.text('Internal server error', 500);
  });

  // Each file that is on its way takes some memory, however slowly it is read.
  app.use(limitCalls(files, c => c.text('Too many requests', 429)));
  for (const root of [options.folder, options.earlier]) {
    app.use(
      serveStatic({
        root,
        precompressed: true,
        onFound: (_, c) => {
          // Built files carry a hash of their content in the name, all others may change.
          const forever = c.req.path.startsWith('/built/');
          c.header('Cache-Control', forever ? 'public, max-age=31536000, immutable' : 'no-cache');
        },
      }),
    );
  }
  return app;
}
