import type { Context } from 'hono';
import { createMiddleware } from 'hono/factory';
import { callerOf, type Env } from './client_address';
import { tallyByMinute } from './tally';

/** For each client: calls a minute, and calls under way at one time. */
export type CallLimits = Readonly<{ callsPerMinute: number; callsAtOnce: number }>;

/** Keeps one client from using up the service for all. */
export function limitCalls(limits: CallLimits, refuse: (c: Context) => Response) {
  const made = tallyByMinute();
  const underWay = new Map<string, number>();

  return createMiddleware<Env>(async (c, next) => {
    const client = callerOf(c);
    const current = underWay.get(client) ?? 0;
    if (made.of(client) >= limits.callsPerMinute || current >= limits.callsAtOnce) return refuse(c);
    made.add(client);
    underWay.set(client, current + 1);
    const end = () => {
      const left = (underWay.get(client) ?? 1) - 1;
      if (left > 0) underWay.set(client, left);
      else underWay.delete(client);
    };
    try {
      return await next();
    } finally {
      // A call that goes on without its client is under way, too, and so is an answer until it has gone out,
      // however slowly it is read.
      const outgoing = c.env?.outgoing;
      if (outgoing && !outgoing.destroyed) outgoing.once('close', end);
      else end();
    }
  });
}
