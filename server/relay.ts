import { randomUUID } from 'node:crypto';
import { addAbortListener } from 'node:events';
import { ReadableStream } from 'node:stream/web';
import { type Context, Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { compress } from 'hono/compress';
import type { Response } from 'undici';
import * as v from 'valibot';
import type { HttpFailure, HttpRequest, HttpResponse } from '#/platform/http_client';
import { callerOf, type Env } from './client_address';
import { limitCalls } from './limit_calls';
import { limitPasswords } from './limit_passwords';
import type { Log } from './log';
import { type Answer, type Call, createOutside, OutsideError } from './outside';
import { ownPagesOnly } from './own_pages';
import { findRoute, type Route } from './relay_routes';
import type { RelaySettings } from './relay_settings';

/** Printable, so that no line break can start another header. */
const headerText = v.pipe(v.string(), v.maxLength(8000), v.regex(/^[\x20-\x7e\x80-\xff]*$/));

const isObject = (value: unknown) => typeof value === 'object' && value !== null;

/**
 * Values by name, and at most one such list within. The application sends nothing deeper, and what
 * is nested by the thousand can be read but not written again.
 */
const flatJson = v.pipe(
  v.custom<object>(isObject),
  v.check(json => !Object.values(json).filter(isObject).flatMap(Object.values).some(isObject)),
);

const callSchema = v.strictObject({
  service: v.picklist(['site', 'json', 'login']),
  method: v.optional(v.picklist(['GET', 'POST', 'DELETE'])),
  path: v.array(v.string()),
  query: v.optional(v.record(v.string(), v.nullable(v.string()))),
  authorization: v.optional(headerText),
  json: v.optional(flatJson),
  form: v.optional(v.record(v.string(), v.string())),
  cookie: headerText,
});

const pictureSchema = v.strictObject({ address: v.pipe(v.string(), v.url()) });

/** No SVG: it can hold scripts, and this answer comes from the application's own address. */
const pictureTypes = ['image/jpeg', 'image/png', 'image/gif', 'image/webp', 'image/avif'];

const statusOf = { refused: 403, unreachable: 502, token: 502, timeout: 504 } as const;

/** Like the service's own "too many requests", so that the application waits in both cases alike. */
const askForPatience = (c: Context) =>
  c.json<HttpResponse>({
    status: 429,
    statusText: 'Too Many Requests',
    contentType: 'text/plain',
    setCookies: [],
    body: '',
  });

/**
 * Carries the application's calls to BoardGameGeek, which a browser may not make by itself. It keeps nothing
 * between two calls. Of a failed call it logs the kind, but no values, as those hold passwords, sessions and
 * names.
 */
export function relay(settings: RelaySettings, log: Log): Hono<Env> {
  const ask = createOutside(settings);
  const signIn = limitPasswords(settings);
  const app = new Hono<Env>();

  /** If the client has left, nothing was wrong. */
  const report = (c: Context<Env>, name: string, reason: HttpFailure) => {
    if (!c.env?.outgoing?.destroyed) log(`${name}: ${reason}`, callerOf(c));
  };
  const fail = (c: Context<Env>, name: string, reason: HttpFailure) => {
    report(c, name, reason);
    return c.json({ error: reason }, statusOf[reason]);
  };

  /** Passes an answer on as it comes in. One that fails breaks off, so that nobody takes a part for the whole. */
  const passOn = (
    c: Context<Env>,
    name: string,
    { body, failure }: Answer,
    headers: Record<string, string>,
    parts = body,
  ) => {
    addAbortListener(failure, () => {
      report(c, name, failure.reason.reason);
      c.env.outgoing?.destroy();
    });
    return c.body(ReadableStream.from(parts) as globalThis.ReadableStream, 200, headers);
  };

  app.use('/bgg/*', ownPagesOnly, limitCalls(settings, askForPatience), compress());
  app.use(
    '/bgg/*',
    bodyLimit({ maxSize: 256 * 1024, onError: c => c.json({ error: 'refused' }, 413) }),
  );

  app.post('/bgg/call', async c => {
    const parsed = await readBody(c, callSchema);
    const route = parsed.success ? findRoute(parsed.output) : null;
    if (!parsed.success || !route) return fail(c, 'BGG call', 'refused');

    const name = `BGG ${route.method} ${route.path}`;
    const { cookie, ...request } = parsed.output;
    const call: Call = {
      ...outgoing(settings, route, request, cookie),
      refusal: ({ status }) => (route.token && status === 401 ? 'token' : null),
      // A change reaches BGG also when the page that sent it is closed: who opens it again looks there.
      ...(route.method === 'GET' && { signal: c.req.raw.signal }),
    };
    try {
      const send = () => ask(call);
      const answer = await (route.service === 'login'
        ? signIn(callerOf(c), c.req.raw.signal, send)
        : send());
      if (!answer) return askForPatience(c);
      const headers = { 'content-type': 'application/json' };
      return passOn(c, name, answer, headers, writeResponse(answer));
    } catch (error) {
      if (error instanceof OutsideError) return fail(c, name, error.reason);
      throw error;
    }
  });

  app.post('/bgg/picture', async c => {
    const name = 'BGG picture';
    const parsed = await readBody(c, pictureSchema);
    const address = parsed.success ? new URL(parsed.output.address) : null;
    if (!address || !settings.pictures.includes(address.origin)) return fail(c, name, 'refused');
    try {
      const answer = await ask({
        address,
        method: 'GET',
        headers: { accept: 'image/*' },
        redirects: 5,
        origins: settings.pictures,
        refusal: picture =>
          picture.ok && pictureTypes.includes(typeOf(picture)) ? null : 'refused',
        signal: c.req.raw.signal,
      });
      const { headers } = answer.response;
      const length = headers.has('content-encoding') ? null : headers.get('content-length');
      return passOn(c, name, answer, {
        'content-type': typeOf(answer.response),
        // By it, a web server between us and the phone also notices a picture that broke off.
        ...(length && { 'content-length': length }),
      });
    } catch (error) {
      if (error instanceof OutsideError) return fail(c, name, error.reason);
      throw error;
    }
  });

  return app;
}

/** Ends with the first mistake: to name a hundred thousand of them keeps the server busy for a second. */
const readBody = async <Schema extends v.GenericSchema>(c: Context, schema: Schema) =>
  v.safeParse(schema, await c.req.json().catch(() => null), { abortEarly: true });

const typeOf = (response: Response) =>
  response.headers.get('content-type')?.split(';', 1)[0]?.toLowerCase() ?? '';

/**
 * An `HttpResponse` as JSON, piece by piece: BGG's lists have many megabytes, and who reads them slowly must not
 * fill the memory.
 */
async function* writeResponse({ response, setCookies, body }: Answer): AsyncGenerator<Uint8Array> {
  const head: HttpResponse = {
    status: response.status,
    statusText: response.statusText,
    contentType: response.headers.get('content-type') ?? '',
    setCookies,
    body: '',
  };
  const decoder = new TextDecoder('utf-8', { ignoreBOM: true });
  const escaped = (text: string) => JSON.stringify(text).slice(1, -1);
  yield Buffer.from(JSON.stringify(head).slice(0, -'"}'.length));
  for await (const chunk of body) {
    yield Buffer.from(escaped(decoder.decode(chunk, { stream: true })));
  }
  yield Buffer.from(`${escaped(decoder.decode())}"}`);
}

function outgoing(
  settings: RelaySettings,
  route: Route,
  request: HttpRequest,
  cookie: string,
): Call {
  const headers: Record<string, string> = {};
  if (route.signedIn) {
    if (cookie) headers.cookie = cookie;
    if (request.authorization) headers.authorization = request.authorization;
  }
  if (route.token && settings.token) headers.authorization = `Bearer ${settings.token}`;
  const boundary = randomUUID();
  if (route.json) headers['content-type'] = 'application/json';
  if (request.form) headers['content-type'] = `multipart/form-data; boundary=${boundary}`;

  const query = Object.entries(request.query ?? {}).map(([name, value]) =>
    value === null ? name : `${name}=${encodeURIComponent(value.toWellFormed())}`,
  );
  const address = new URL(request.path.join('/'), settings[route.service]);
  address.search = query.join('&');

  return {
    address,
    method: route.method,
    headers,
    ...(route.json && { body: JSON.stringify(request.json) }),
    ...(request.form && { body: formBody(request.form, boundary) }),
    // A form sent a second time would log a play twice.
    redirects: route.method === 'GET' ? 5 : route.service === 'login' ? 1 : 0,
    origins: [settings.site, settings.json, settings.login].flatMap(withAndWithoutWww),
  };
}

/**
 * Sent as one text: `FormData` goes out field by field, and a form with thousands of them keeps the server busy.
 * The names are those of the route, so nothing in them needs to be escaped.
 */
function formBody(fields: Readonly<Record<string, string>>, boundary: string): string {
  const parts = Object.entries(fields).map(
    ([name, value]) =>
      `--${boundary}\r\nContent-Disposition: form-data; name="${name}"\r\n\r\n${value.replace(/\r?\n|\r/g, '\r\n')}\r\n`,
  );
  return `${parts.join('')}--${boundary}--\r\n`;
}

const withAndWithoutWww = (origin: string) => {
  const bare = origin.replace('://www.', '://');
  return [bare, bare.replace('://', '://www.')];
};
