import { ExpectedError } from '#/platform/logs_module';

/**
 * The hosts of BoardGameGeek: its site (with the XML API and the forms), its JSON API, and the
 * host that checks passwords. Their addresses are settings of our server.
 */
export type HttpService = 'site' | 'json' | 'login';

export type HttpRequest = Readonly<{
  service: HttpService;
  method?: 'GET' | 'POST' | 'DELETE';
  /** Unencoded, one entry between two slashes. */
  path: readonly string[];
  /** Sent in this order; null sends the bare name. */
  query?: Readonly<Record<string, string | null>>;
  authorization?: string;
  /** The body: either JSON or the text fields of a multipart form, sent in this order. */
  json?: unknown;
  form?: Readonly<Record<string, string>>;
}>;

export type HttpResponse = Readonly<{
  status: number;
  statusText: string;
  contentType: string;
  /** One entry for each "set-cookie" header, those of followed redirects included. */
  setCookies: readonly string[];
  body: string;
}>;

/**
 * Why there is no answer. `token`: our server has no valid application token for the XML API, so
 * nobody can use it until its owner sets one. `refused`: our server does not carry this request or
 * its answer.
 */
export type HttpFailure = 'unreachable' | 'timeout' | 'token' | 'refused';

/** Names the request by its path alone, so that it can be logged as it is. */
export class HttpError extends ExpectedError {
  /** `offline`: the device had no connection, so nothing was sent. */
  readonly reason: HttpFailure | 'offline';

  constructor(reason: HttpError['reason'], request: string) {
    super(`${request}: ${reason}`);
    this.name = 'HttpError';
    this.reason = reason;
  }
}

/** Cookies last as long as their client: make one for each session. */
export interface HttpClient {
  /** The answer, whatever its status. Raises `HttpError` when there is none. */
  send(request: HttpRequest): Promise<HttpResponse>;
  /** A picture of the service, by the address that its answers name. Raises `HttpError`. */
  picture(address: string): Promise<Blob>;
}

/** The relay gives up earlier; this limit is for a relay that no longer answers. */
const TIMEOUT = 45_000;

/** Browsers finish a request of a closed page only if it is short. */
const SHORT = 10_000;

const isFailure = (value: unknown): value is HttpFailure =>
  value === 'unreachable' || value === 'timeout' || value === 'token' || value === 'refused';

/**
 * A browser can neither call BoardGameGeek from another site's page nor hold its cookies. Our
 * server passes each request on and forgets it; the cookies stay here.
 */
export function createHttpClient(relay = '/api/bgg'): HttpClient {
  const cookies = new Map<string, string>();

  async function post(path: string, content: object, name: string): Promise<Response> {
    const body = JSON.stringify(content);
    // A server on the same computer answers all the same. Node, which runs tests, has no `navigator`.
    const isOffline = globalThis.navigator?.onLine === false;
    let response: Response;
    try {
      response = await fetch(relay + path, {
        method: 'POST',
        headers: { 'content-type': 'application/json', 'x-ludorin': '1' },
        body,
        keepalive: 'form' in content && body.length < SHORT,
        signal: AbortSignal.timeout(TIMEOUT),
      });
    } catch (error) {
      const late = error instanceof Error && error.name === 'TimeoutError';
      throw new HttpError(late ? 'timeout' : isOffline ? 'offline' : 'unreachable', name);
    }
    if (response.ok) return response;
    const { error } = await response.json().catch(() => ({ error: null }));
    throw new HttpError(isFailure(error) ? error : 'unreachable', name);
  }

  return {
    async send(request) {
      const name = `${request.method ?? 'GET'} ${request.path.join('/')}`;
      const cookie = [...cookies].map(([key, value]) => `${key}=${value}`).join('; ');
      const answer = await post('/call', { ...request, cookie }, name);
      const response: HttpResponse = await answer.json().catch(() => {
        throw new HttpError('unreachable', name);
      });
      for (const text of response.setCookies) keepCookie(cookies, text);
      return response;
    },

    async picture(address) {
      const answer = await post('/picture', { address }, 'picture');
      if (!answer.headers.get('content-type')?.startsWith('image/')) {
        throw new HttpError('refused', 'picture');
      }
      return answer.blob().catch(() => {
        throw new HttpError('unreachable', 'picture');
      });
    },
  };
}

/** An expiry in the past is how a service takes a cookie back. */
function keepCookie(cookies: Map<string, string>, text: string): void {
  const [pair = '', ...attributes] = text.split(';').map(part => part.trim());
  const at = pair.indexOf('=');
  if (at < 1) return;
  const attribute = (name: string) =>
    attributes.find(each => each.toLowerCase().startsWith(`${name}=`))?.slice(name.length + 1);
  const seconds = attribute('max-age');
  const expired =
    seconds === undefined
      ? Date.parse(attribute('expires') ?? '') <= Date.now()
      : Number(seconds) <= 0;
  if (expired) cookies.delete(pair.slice(0, at));
  else cookies.set(pair.slice(0, at), pair.slice(at + 1));
}
