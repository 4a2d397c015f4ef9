import type { HttpBindings } from '@hono/node-server';
import type { Context } from 'hono';

export type Env = { Bindings: Partial<HttpBindings> };

/** Behind a web server on this computer, the last entry that it forwards names the client. */
export function clientOf(c: Context<Env>): string {
  const address = c.env?.incoming?.socket.remoteAddress ?? '';
  const isHere = ['127.0.0.1', '::1', '::ffff:127.0.0.1'].includes(address);
  const forwarded = isHere ? c.req.header('x-forwarded-for')?.split(',').at(-1)?.trim() : null;
  return forwarded || address;
}
