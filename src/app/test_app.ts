import type { App } from '#/app/app';
import { appOf } from '#/app/page';
import type { RouteName } from '#/app/routes';
import { start } from '#/app/start';
import type { About } from '#/app/subjects';
import type { ViewModel } from '#/app/view_model';
import { BGGService } from '#/bggapi/bgg_service';
import { memoryHistory } from '#/navigation/stack_history';
import { memoryPlatform } from '#/platform/platform';
import { useMemoryDatabase } from '#/services/database/database_memory';
import { ImageService } from '#/services/images/image_service';

/**
 * The application without a browser, with an empty log, for tests of view models and
 * whatever they call.
 */
export async function testApp(platform = memoryPlatform()) {
  useMemoryDatabase();
  const { app, persistor } = await start(platform, memoryHistory());
  const { cacheService: cache, gamesService: games } = app.repository;
  // Tests that watch calls need the services themselves, not the objects that load them later.
  const bgg = new BGGService({ createHttpClient: platform.createHttpClient, cache, games });
  return { ...app, bgg, images: new ImageService(platform), platform, persistor };
}

/** The application as a newly opened page sees it. */
export const openPage = <Route extends RouteName>(
  app: App,
  route: Route,
  ...[about = null]: About<Route> | []
): App => appOf({ route, about }, app);

/** Reads what a view shows, as happens by itself when it opens and when the log has changed. */
export const readAll = (app: App, { reads = [] }: Pick<ViewModel<object, object>, 'reads'>) =>
  Promise.all(reads.map(read => read(app)));
