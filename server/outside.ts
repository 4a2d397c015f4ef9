import { type LookupAddress, lookup } from 'node:dns';
import { addAbortListener } from 'node:events';
import { BlockList, isIPv6, type LookupFunction } from 'node:net';
import { Agent, fetch, type RequestInit, type Response } from 'undici';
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
  /** Comes in only as fast as it is read. */
  body: AsyncIterable<Uint8Array>;
  /** Is aborted, with an `OutsideError`, when the body fails on its way or is not read in time. */
  failure: AbortSignal;
}>;

export type Call = Readonly<{
  address: URL;
  method: string;
  headers: Readonly<Record<string, string>>;
  body?: string;
  /** How many redirects are followed, and the origins they may lead to. */
  redirects: number;
  origins: readonly string[];
  /** Why an answer is not even read. */
  refusal?: (response: Response) => HttpFailure | null;
  /** Without it, the call goes on in any case. */
  signal?: AbortSignal;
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

  async function* readBody({ body }: Response, fail: (error: unknown) => void, done: () => void) {
    let size = 0;
    try {
      for await (const chunk of body ?? []) {
        size += chunk.byteLength;
        // Leaving the loop also ends the connection.
        if (size > settings.maxBytes) throw new OutsideError('refused');
        yield chunk;
      }
    } catch (error) {
      fail(error);
    } finally {
      done();
    }
  }

  return async call => {
    // Not `AbortSignal.any` with `AbortSignal.timeout`: a busy server forgets such a limit.
    const ending = new AbortController();
    const fail = (error: unknown) => ending.abort(outsideError(error));
    const timer = setTimeout(() => fail(new OutsideError('timeout')), settings.deadline);
    const done = () => clearTimeout(timer);
    if (call.signal) addAbortListener(call.signal, fail);
    const { signal } = ending;
    try {
      const answer = await follow(withName(call), { dispatcher, signal });
      const refusal = call.refusal?.(answer.response);
      if (refusal) throw new OutsideError(refusal);
      // From here on, the client also has to keep up.
      timer.refresh();
      return { ...answer, body: readBody(answer.response, fail, done), failure: signal };
    } catch (error) {
      done();
      fail(error);
      throw signal.reason;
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

const outsideError = (error: unknown): OutsideError =>
  error instanceof OutsideError
    ? error
    : new OutsideError(isTimeout(error) ? 'timeout' : 'unreachable');

function isTimeout(error: unknown): boolean {
  if (!(error instanceof Error)) return false;
  const { name, code } = error as NodeJS.ErrnoException;
  return name === 'TimeoutError' || /TIMEOUT|TIMEDOUT/.test(code ?? '') || isTimeout(error.cause);
}
