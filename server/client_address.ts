import { isIPv6 } from 'node:net';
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

/** For whom a call counts where there is a limit. */
export const callerOf = (c: Context<Env>): string => ownerOf(clientOf(c));

/** Whoever has one address of IPv6 has all that share its first half. */
export function ownerOf(address: string): string {
  if (!isIPv6(address) || address.includes('.')) return address;
  const [start = '', end = ''] = address.split('::');
  const [first, last] = [start.split(':'), end.split(':')];
  const zeros = Array(Math.max(0, 8 - first.length - last.length)).fill('0');
  return [...first, ...zeros, ...last].slice(0, 4).join(':');
}
