import type { Context } from 'hono';
import { createMiddleware } from 'hono/factory';
import { callerOf, type Env } from './client_address';

/** For each client: calls a minute, and calls under way at one time. */
export type CallLimits = Readonly<{ callsPerMinute: number; callsAtOnce: number }>;

/** Keeps one client from using up the service for all. */
export function limitCalls(limits: CallLimits, refuse: (c: Context) => Response) {
  let made = new Map<string, number>();
  let minute = 0;
  const underWay = new Map<string, number>();

  return createMiddleware<Env>(async (c, next) => {
    const client = callerOf(c);
    const now = Math.floor(Date.now() / 60_000);
    if (now !== minute) {
      minute = now;
      made = new Map();
    }
    const count = (made.get(client) ?? 0) + 1;
    const current = underWay.get(client) ?? 0;
    if (count > limits.callsPerMinute || current >= limits.callsAtOnce) return refuse(c);
    made.set(client, count);
    underWay.set(client, current + 1);
    try {
      return await next();
    } finally {
      const left = (underWay.get(client) ?? 1) - 1;
      if (left > 0) underWay.set(client, left);
      else underWay.delete(client);
    }
  });
}
