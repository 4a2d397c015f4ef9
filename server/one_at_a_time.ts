import { createMiddleware } from 'hono/factory';
import type { Env } from './client_address';

/**
 * Refuses what is asked before the last answer on the same connection is complete. No browser does that, and Node
 * does not tell such a request that its connection has closed: the file or call behind it would stay open for ever.
 */
export const oneAtATime = createMiddleware<Env>(async (c, next) =>
  c.env?.outgoing?.socket === null ? c.text('Too many requests', 429) : next(),
);
