import { createMiddleware } from 'hono/factory';
import type { Env } from './client_address';

/**
 * Another site's page can neither set our header without asking first, which is never granted, nor
 * pretend to come from here.
 */
export const ownPagesOnly = createMiddleware<Env>(async (c, next) => {
  const fetchSite = c.req.header('sec-fetch-site');
  const origin = c.req.header('origin');
  const isOwn = fetchSite
    ? fetchSite === 'same-origin'
    : !origin || (URL.canParse(origin) && new URL(origin).host === c.req.header('host'));
  if (!isOwn || !c.req.header('x-ludorin')) return c.json({ error: 'refused' }, 403);
  c.header('cache-control', 'no-store');
  return next();
});
