import type { Operations } from '#/async/service_later';
import type { BGGService } from '#/bggapi/bgg_service';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { BGGDownloadingProvider } from '#/modules/jobs/bgg_downloading_provider';
import type { Platform } from '#/platform/platform';
import type { FileService } from '#/services/file_service';
import type { ImageService } from '#/services/images/image_service';
import type { RepositoryService } from '#/services/repositories/repository_service';
import type { AppStore } from '#/store/page_store';

/**
 * The services that modules work with. They are the first argument of a module, unless it needs only one of
 * them. The `App` provides them.
 */
export type Services = Readonly<{
  store: AppStore;
  platform: Platform;
  texts: BoardGamesLocalizations;
  repository: RepositoryService;
  bgg: Operations<BGGService>;
  images: Operations<ImageService>;
  files: FileService;
  /** The long job that is running, or the last one. */
  progress: BGGDownloadingProvider;
  /** Says what went wrong with something that the user no longer waits for. */
  tell: (text: string) => void;
}>;
