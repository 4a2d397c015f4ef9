/*
 * Answers HTTP requests by calling the routes directly in the same process. All clients from one
 * factory share the app and its world, while each keeps its own cookies, which is what makes it a
 * session of its own. A cookie set by one answer goes out with the client's next request.
 */
import { Hono } from 'hono';
import type { HttpClient, HttpRequest } from '#/platform/http_client';
import { site } from './site';
import type { World } from './world';
import { xmlApi } from './xml_api';

const TOKEN = 'token';

/** The same answers without a connection, for tests that ask thousands of times. Each client is one session. */
export function inProcess(world: World): () => HttpClient {
  const app = new Hono().route('/xmlapi2', xmlApi(world, TOKEN)).route('/', site(world));
  return () => {
    const cookies = new Map<string, string>();
    return {
      async send({ method = 'GET', path, query = {}, json, form }: HttpRequest) {
        // The host is there only because a request needs a full URL. Query values that are missing
        // become empty strings.
        const address = `http://localhost/${path.join('/')}?${new URLSearchParams(
          Object.entries(query).map(([name, value]) => [name, value ?? '']),
        )}`;
        const cookie = [...cookies].map(pair => pair.join('=')).join('; ');
        const answer = await app.request(address, {
          method,
          headers: { cookie, authorization: `Bearer ${TOKEN}` },
          ...(json !== undefined && { body: JSON.stringify(json) }),
          ...(form && { body: toFormData(form) }),
        });
        const setCookies = answer.headers.getSetCookie();
        for (const text of setCookies) {
          // Only the pair before the first semicolon counts: "sid=abc; Path=/" stores abc under
          // sid.
          const [name = '', value = ''] = text.split(';', 1)[0]?.split('=') ?? [];
          cookies.set(name, value);
        }
        const { status, statusText } = answer;
        const contentType = answer.headers.get('content-type') ?? '';
        return { status, statusText, contentType, setCookies, body: await answer.text() };
      },
      picture: async () => new Blob(),
    };
  };
}

function toFormData(fields: Readonly<Record<string, string>>): FormData {
  const data = new FormData();
  for (const [name, value] of Object.entries(fields)) data.append(name, value);
  return data;
}
