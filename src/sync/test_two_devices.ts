import { testApp } from '#/app/test_app';
import { BGGService } from '#/bggapi/bgg_service';
import type { TestServices } from '#/modules/jobs/test_services';
import {
  type HttpClient,
  HttpError,
  type HttpRequest,
  type HttpResponse,
} from '#/platform/http_client';
import { memoryPlatform } from '#/platform/platform';
import { memoryEngine } from '#/services/database/database_memory';
import { openDatabase } from '#/services/database/shared_database';
import type { ImageService } from '#/services/images/image_service';
import { RepositoryService } from '#/services/repositories/repository_service';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';

/**
 * The outcomes of a request. "deaf": it arrives, and the answer is lost; "page": something else answers in
 * place of BGG, which never hears of it; "refused" and "busy": BGG answers every change like that.
 */
export const connections = ['good', 'none', 'deaf', 'page', 'refused', 'busy', 'slow'] as const;
type Connection = (typeof connections)[number];

const answers: Partial<Record<Connection, Pick<HttpResponse, 'status' | 'body'>>> = {
  page: { status: 200, body: '<html>Sign in to the hotel’s network</html>' },
  refused: { status: 200, body: '{"error":"You may not do that"}' },
  busy: { status: 200, body: '{"error":"The database is busy. Please try again later."}' },
  slow: { status: 429, body: 'Too many requests' },
};

export type Device = TestServices & {
  connection: Connection;
  backups: File[];
};

export function signIn({ store }: Device, username: string): void {
  store.dispatch(UsernameCollectionBGGAction({ username, password: 'meeple' }));
  store.dispatch(LoggedBGGAction(true));
}

export async function createDevice(connect: () => HttpClient): Promise<Device> {
  const createHttpClient = (): HttpClient => {
    const client = connect();
    const send = async (request: HttpRequest): Promise<HttpResponse> => {
      const name = request.path.join('/');
      const { connection } = device;
      if (connection === 'none') throw new HttpError('unreachable', name);
      const answer = request.form && answers[connection];
      if (answer) return { statusText: '', contentType: 'text/html', setCookies: [], ...answer };
      const response = await client.send(request);
      if (connection === 'deaf' && request.form) throw new HttpError('timeout', name);
      return response;
    };
    return { ...client, send };
  };
  const app = await testApp({ ...memoryPlatform(), createHttpClient });
  const repository = new RepositoryService(openDatabase(memoryEngine()));
  const { cacheService: cache, gamesService: games } = repository;
  const device: Device = {
    ...app,
    repository,
    bgg: new BGGService({ createHttpClient, cache, games, pause: async () => {} }),
    images: { getImagePaletteInfo: async () => null } as Partial<ImageService> as ImageService,
    tell: () => {},
    connection: 'good',
    backups: [],
  };
  return device;
}
