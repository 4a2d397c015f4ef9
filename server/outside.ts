import { type LookupAddress, lookup } from 'node:dns';
import { BlockList, isIPv6, type LookupFunction } from 'node:net';
import { Agent, type FormData, fetch, type RequestInit, type Response } from 'undici';
import type { HttpFailure } from '#/platform/http_client';
import type { RelaySettings } from './relay_settings';

export class OutsideError extends Error {
  readonly reason: HttpFailure;

  constructor(reason: HttpFailure) {
    super(reason);
    this.reason = reason;
  }
}

export type Answer = Readonly<{
  response: Response;
  /** Of the redirects on the way as well: a session may start with them. */
  setCookies: readonly string[];
  body: Buffer;
}>;

export type Call = Readonly<{
  address: URL;
  method: string;
  headers: Readonly<Record<string, string>>;
  body?: string | FormData;
  /** How many redirects are followed, and the origins they may lead to. */
  redirects: number;
  origins: readonly string[];
  signal: AbortSignal;
}>;

/** Networks that only this computer or its neighbours can reach. */
const inside = new BlockList();
for (const [network, bits] of [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['100.64.0.0', 10],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.168.0.0', 16],
] as const) {
  inside.addSubnet(network, bits, 'ipv4');
}
for (const [network, bits] of [
  ['::', 127],
  ['fc00::', 7],
  ['fe80::', 10],
] as const) {
  inside.addSubnet(network, bits, 'ipv6');
}

export const isInside = (address: string): boolean =>
  inside.check(address, isIPv6(address) ? 'ipv6' : 'ipv4');

/**
 * A public name may be made to lead into the network of this server. The check happens here, on
 * the address that is then connected to, so that no second look-up can give another one.
 */
const lookUpOutside: LookupFunction = (name, options, done) => {
  lookup(name, { ...options, all: true }, (error, found: LookupAddress[]) => {
    const addresses = error ? [] : found;
    const [first] = addresses;
    // "localhost" is only ever called when a setting names it.
    if (!first || (addresses.some(each => isInside(each.address)) && name !== 'localhost')) {
      done(error ?? new Error(`${name} is not a public address`), '', 0);
    } else if (options.all) {
      done(null, addresses);
    } else {
      done(null, first.address, first.family);
    }
  });
};

/** Calls the services: with time and size limits, and never into the network of this server. */
export function createOutside(settings: RelaySettings): (call: Call) => Promise<Answer> {
  const dispatcher = new Agent({
    connect: { timeout: settings.silence, lookup: lookUpOutside },
    headersTimeout: settings.silence,
    bodyTimeout: settings.silence,
  });

  const withName = (call: Call): Call => ({
    ...call,
    headers: { 'user-agent': settings.userAgent, ...call.headers },
  });

  return async call => {
    const signal = AbortSignal.any([call.signal, AbortSignal.timeout(settings.deadline)]);
    try {
      const { response, setCookies } = await follow(withName(call), { dispatcher, signal });
      return { response, setCookies, body: await readBody(response, settings.maxBytes) };
    } catch (error) {
      if (error instanceof OutsideError) throw error;
      throw new OutsideError(isTimeout(error) ? 'timeout' : 'unreachable');
    }
  };
}

/** A redirect that may not be followed is itself the answer. */
async function follow(
  call: Call,
  options: RequestInit,
): Promise<Pick<Answer, 'response' | 'setCookies'>> {
  const setCookies: string[] = [];
  const headers: Record<string, string> = { ...call.headers };
  for (let address = call.address, left = call.redirects; ; left--) {
    const response = await fetch(address, {
      ...options,
      method: call.method,
      headers,
      body: call.body ?? null,
      redirect: 'manual',
    });
    const cookies = response.headers.getSetCookie();
    setCookies.push(...cookies);
    const next = left > 0 ? redirectTarget(response, call.method, address) : null;
    if (!next || !call.origins.includes(next.origin)) return { response, setCookies };

    await response.body?.cancel();
    if (cookies.length > 0) {
      const pairs = cookies.map(text => text.split(';', 1)[0]);
      headers.cookie = [headers.cookie, ...pairs].filter(Boolean).join('; ');
    }
    address = next;
  }
}

function redirectTarget(response: Response, method: string, from: URL): URL | null {
  const location = response.headers.get('location');
  const codes = method === 'GET' ? [301, 302, 303, 307, 308] : [302, 307];
  if (!codes.includes(response.status) || !location) return null;
  return URL.canParse(location, from.href) ? new URL(location, from) : null;
}

async function readBody(response: Response, maxBytes: number): Promise<Buffer> {
  const chunks: Uint8Array[] = [];
  let size = 0;
  for await (const chunk of response.body ?? []) {
    size += chunk.byteLength;
    // Leaving the loop also ends the connection.
    if (size > maxBytes) throw new OutsideError('refused');
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
}

function isTimeout(error: unknown): boolean {
  if (!(error instanceof Error)) return false;
  const { name, code } = error as NodeJS.ErrnoException;
  return name === 'TimeoutError' || /TIMEOUT|TIMEDOUT/.test(code ?? '') || isTimeout(error.cause);
}
