import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';

const maxBytes = 16 * 1024;

/**
 * Crash reports and usage events of people who agreed to send them. Each becomes one line of JSON
 * on standard output, for whatever collects the server's log.
 */
export function reports(write: (line: string) => void): Hono {
  const routes = new Hono();
  // Not with `use`: it would also hold for what else stands beside these two.
  const limit = bodyLimit({ maxSize: maxBytes, onError: c => c.text('Too large', 413) });
  for (const [path, kind] of [
    ['/crash', 'crash'],
    ['/events', 'event'],
  ] as const) {
    routes.post(path, limit, async c => {
      const body = await c.req.json().catch(() => null);
      if (typeof body !== 'object' || body === null) return c.text('Not a JSON object', 400);
      write(JSON.stringify({ kind, time: new Date().toISOString(), body }));
      return c.body(null, 204);
    });
  }
  return routes;
}
