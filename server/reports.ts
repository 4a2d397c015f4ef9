import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import * as v from 'valibot';
import type { AnalyticsEvent } from '#/platform/analytics';
import type { CrashReport } from '#/platform/crash_reporter';
import { callerOf, type Env } from './client_address';
import { limitCalls } from './limit_calls';
import type { Log } from './log';
import { ownPagesOnly } from './own_pages';

const maxBytes = 16 * 1024;
const limits = { callsPerMinute: 120, callsAtOnce: 8 };

const crash = v.object({
  version: v.string(),
  build: v.string(),
  reason: v.nullable(v.string()),
  message: v.string(),
  stack: v.nullable(v.string()),
}) satisfies v.GenericSchema<CrashReport>;

const event = v.object({
  name: v.string(),
  parameters: v.record(v.string(), v.string()),
}) satisfies v.GenericSchema<AnalyticsEvent>;

/**
 * Crash reports and usage events of people who agreed to send them. Each becomes one line of JSON
 * on standard output, for whatever collects the server's log. The two have a log each, so that many events
 * leave room for the crashes.
 */
export function reports(openLog: () => Log): Hono<Env> {
  const routes = new Hono<Env>();
  // With `use`, these guards would also apply to other routes below the same path.
  const guards = [
    ownPagesOnly,
    limitCalls(limits, c => c.text('Too many reports', 429)),
    bodyLimit({ maxSize: maxBytes, onError: c => c.text('Too large', 413) }),
  ] as const;
  for (const [path, kind, schema] of [
    ['/crash', 'crash', crash],
    ['/events', 'event', event],
  ] as const) {
    const log = openLog();
    routes.post(path, ...guards, async c => {
      const body = v.safeParse(schema, await c.req.json().catch(() => null));
      if (!body.success) return c.text('Not a report', 400);
      log(JSON.stringify({ kind, time: new Date().toISOString(), body: body.output }), callerOf(c));
      return c.body(null, 204);
    });
  }
  return routes;
}
