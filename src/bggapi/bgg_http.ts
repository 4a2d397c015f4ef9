import type { XmlElement } from '#/bggapi/bgg2/xml';
import type { HttpClient, HttpRequest, HttpResponse, HttpService } from '#/platform/http_client';
import { ExpectedError } from '#/platform/logs_module';

export type BaseUri = Readonly<{ service: HttpService; path: readonly string[] }>;

/** The BGG site, with its forms and ranking pages. */
export const defaultBaseUri: BaseUri = { service: 'site', path: [] };
export const xmlApi2BaseUri: BaseUri = { service: 'site', path: ['xmlapi2'] };
export const geekdoApiBaseUri: BaseUri = { service: 'json', path: ['api'] };

export const TOO_MANY_REQUESTS = 429;

/** BGG answered, but not with what was asked for. */
export class HttpStatusError extends ExpectedError {
  readonly status: number;

  constructor(request: string, status: number) {
    super(`${request}: status ${status}`);
    this.name = 'HttpStatusError';
    this.status = status;
  }
}

type Query = HttpRequest['query'];

/**
 * Requests to one part of BGG. They raise an error for any status but 200 to 299. Requests of one instance
 * share their cookies, so make a new instance for each operation.
 */
export class BGGHttp {
  readonly #client: HttpClient;
  readonly #base: BaseUri;

  constructor(client: HttpClient, base: BaseUri = defaultBaseUri) {
    this.#client = client;
    this.#base = base;
  }

  call(path: readonly string[], query?: Query, authorization?: string): Promise<HttpResponse> {
    return this.#send({ method: 'GET', path, query, authorization });
  }

  async callXmlDocument(path: readonly string[], query: Query): Promise<XmlElement> {
    const { body } = await this.call(path, query);
    // The parser is large, and only XML answers need it.
    const { parseXml } = await import('#/bggapi/bgg2/xml');
    return parseXml(body);
  }

  callPost(path: readonly string[], json: object, authorization: string): Promise<HttpResponse> {
    return this.#send({ method: 'POST', path, json, authorization });
  }

  callDelete(path: readonly string[], json: object, authorization: string): Promise<HttpResponse> {
    return this.#send({ method: 'DELETE', path, json, authorization });
  }

  callFormData(path: readonly string[], form: HttpRequest['form']): Promise<HttpResponse> {
    return this.#send({ method: 'POST', path, form });
  }

  /** A refused sign-in is an answer like any other. */
  async postLogin(json: object): Promise<HttpResponse> {
    const path = ['login', 'api', 'v1'];
    const response = await this.#client.send({ service: 'login', method: 'POST', path, json });
    if (response.status >= 500 || response.status === TOO_MANY_REQUESTS) {
      throw new HttpStatusError('POST login', response.status);
    }
    return response;
  }

  async #send(request: Omit<HttpRequest, 'service'>): Promise<HttpResponse> {
    const path = [...this.#base.path, ...request.path];
    const response = await this.#client.send({ ...request, service: this.#base.service, path });
    if (response.status >= 200 && response.status < 300) return response;
    throw new HttpStatusError(`${request.method} ${path.join('/')}`, response.status);
  }
}
