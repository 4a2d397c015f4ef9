import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import * as v from 'valibot';
import type { Env } from './client_address';
import { flatJson } from './flat_json';
import { limitCalls } from './limit_calls';
import { ownPagesOnly } from './own_pages';

const maxBytes = 16 * 1024;
const limits = { callsPerMinute: 120, callsAtOnce: 8 };

/**
 * Crash reports and usage events of people who agreed to send them. Each becomes one line of JSON
 * on standard output, for whatever collects the server's log.
 */
export function reports(write: (line: string) => void): Hono<Env> {
  const routes = new Hono<Env>();
  // Not with `use`: they would also hold for what else stands beside these two.
  const guards = [
    ownPagesOnly,
    limitCalls(limits, c => c.text('Too many reports', 429)),
    bodyLimit({ maxSize: maxBytes, onError: c => c.text('Too large', 413) }),
  ] as const;
  for (const [path, kind] of [
    ['/crash', 'crash'],
    ['/events', 'event'],
  ] as const) {
    routes.post(path, ...guards, async c => {
      const body = v.safeParse(flatJson, await c.req.json().catch(() => null));
      if (!body.success) return c.text('Not a report', 400);
      write(JSON.stringify({ kind, time: new Date().toISOString(), body: body.output }));
      return c.body(null, 204);
    });
  }
  return routes;
}
