import { testApp } from '#/app/test_app';
import { BGGService } from '#/bggapi/bgg_service';
import type { HttpClient } from '#/platform/http_client';
import { memoryPlatform } from '#/platform/platform';
import type { ImageService } from '#/services/images/image_service';
import { LoggedBGGAction, UsernameCollectionBGGAction } from '#/store/collection_bgg';

export type TestServices = Awaited<ReturnType<typeof testServices>>;

/** The application with a BGG account, which waits for nothing and sees only grey pictures. */
export async function testServices(createHttpClient: () => HttpClient) {
  const app = await testApp({ ...memoryPlatform(), createHttpClient });
  app.store.dispatch(UsernameCollectionBGGAction({ username: 'demo', password: 'meeple' }));
  app.store.dispatch(LoggedBGGAction(true));
  const { cacheService: cache, gamesService: games } = app.repository;
  return {
    ...app,
    bgg: new BGGService({ createHttpClient, cache, games, pause: async () => {} }),
    images: { getImagePaletteInfo: async () => null } as Partial<ImageService> as ImageService,
  };
}
