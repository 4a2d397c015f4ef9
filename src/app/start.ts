/*
 * Puts the application together from a platform and a history: it loads the saved state, creates
 * the store from it, and gathers the store, the services, the navigator and the texts in one
 * `App`. The state comes first, since the store and the choice of language depend on it. The
 * services for BGG and for images are wrapped in `serviceLater`, with their modules behind dynamic
 * imports. `start` resolves once the texts are there as well, so `app.texts` can be read without
 * waiting.
 */
import type { App } from '#/app/app';
import { AppNavigator } from '#/app/dialog';
import { SnackBars } from '#/app/snack_bars';
import { Visibility } from '#/app/visibility';
import { serviceLater } from '#/async/service_later';
import { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import { chooseEnglish, textsPath } from '#/localizations/choose_language';
import { BGGDownloadingProvider } from '#/modules/jobs/bgg_downloading_provider';
import type { StackHistory } from '#/navigation/stack_history';
import type { Platform } from '#/platform/platform';
import { red } from '#/res/hues';
import { FileService } from '#/services/file_service';
import { RepositoryService } from '#/services/repositories/repository_service';
import { createStore } from '#/store/create_store';
import { Persistor } from '#/store/persistor';

/** The application with the user's state. Only the tab that holds the application may call it. */
export async function start(
  platform: Platform,
  history: StackHistory,
): Promise<{ app: App; persistor: Persistor }> {
  const persistor = new Persistor(platform);
  const state = await persistor.load();
  const store = createStore(state, persistor);
  // Passes a function and not the value, so that each call reads the consent as it is in the store
  // at that moment.
  platform.consentGate.open(() => store.getState().preferences.analyticConsent);
  // A hidden page may be ended by the browser without further notice, so what is still to be saved
  // is written now.
  platform.page.onHidden(() => persistor.flush());
  // The BGG service below gets the cache and the games of this same repository, so both work with
  // the same objects.
  const repository = new RepositoryService();
  const snackBars = new SnackBars();
  const app: App = {
    store,
    platform,
    repository,
    bgg: serviceLater(async () => {
      const { BGGService } = await import('#/bggapi/bgg_service');
      return new BGGService({
        createHttpClient: platform.createHttpClient,
        cache: repository.cacheService,
        games: repository.gamesService,
      });
    }),
    images: serviceLater(async () => {
      const { ImageService } = await import('#/services/images/image_service');
      return new ImageService(platform);
    }),
    files: new FileService(platform.fileStore),
    progress: new BGGDownloadingProvider(),
    navigator: new AppNavigator(history, { route: '/', about: null }),
    snackBars,
    // These messages have no action, so telling the same text twice does not queue it twice. They
    // belong to no page and survive a change of page.
    tell: text => snackBars.show({ text, color: red[700] }),
    visibility: new Visibility(),
    texts: await loadTexts(platform, state.preferences.locale),
  };
  return { app, persistor };
}

/**
 * Reads the texts for the chosen language, or with null for one that `textsPath` picks by the
 * languages of the device.
 */
export async function loadTexts(
  { assets, appInfo }: Pick<Platform, 'assets' | 'appInfo'>,
  chosen: string | null,
): Promise<BoardGamesLocalizations> {
  const read = async (path: string) =>
    new BoardGamesLocalizations(
      JSON.parse(await assets.readText(path)),
      chooseEnglish(appInfo.languages),
    );
  // A file that cannot be read or parsed leads to the English texts. If those fail too, the
  // promise rejects, and `start` with it.
  return read(textsPath(chosen, appInfo.languages)).catch(() => read(textsPath('en', [])));
}
